#!/bin/sh
# Unpacks Debian's Chromium, with all that it needs and the machine lacks, into the folder given. That
# takes no rights and changes nothing else. What starts it is then called "chromium" there.
set -e
mkdir -p "$1/lists/partial" "$1/archives/partial"
folder=$(cd "$1" && pwd)

apt() {
  apt-get --quiet=2 --yes --option Debug::NoLocking=true --option Dir::Cache="$folder" \
    --option Dir::Cache::archives="$folder/archives" --option Dir::State::lists="$folder/lists" "$@"
}
apt update
apt install --download-only --no-install-recommends chromium
for package in "$folder"/archives/*.deb; do
  dpkg-deb --extract "$package" "$folder/root"
done
rm -r "$folder/archives" "$folder/lists"

libraries=$(find "$folder/root" -name '*.so*' -printf '%h\n' | sort -u | tr '\n' ':')
cat > "$folder/fonts.conf" <<EOF
<fontconfig><dir>$folder/root/usr/share/fonts</dir><cachedir>$folder/fonts</cachedir></fontconfig>
EOF
cat > "$folder/chromium" <<EOF
#!/bin/sh
export LD_LIBRARY_PATH="$libraries" FONTCONFIG_FILE="$folder/fonts.conf"
exec "$folder/root/usr/lib/chromium/chromium" "\$@"
EOF
chmod +x "$folder/chromium"
