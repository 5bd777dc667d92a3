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
# These also where they are installed: an installed Chromium may be out of reach, and the packages
# that come with fonts are left out of many machines' images.
apt install --download-only --no-install-recommends --reinstall \
  chromium chromium-common fonts-dejavu-core
for package in "$folder"/archives/*.deb; do
  dpkg-deb --extract "$package" "$folder/root"
done
rm -r "$folder/archives" "$folder/lists"

libraries=$(find "$folder/root" -name '*.so*' -printf '%h\n' | sort -u | tr '\n' ':')
# The machine's fonts first, which know more languages than the one unpacked. Without any font
# Chromium ends at its first letter.
cat > "$folder/fonts.conf" <<END
<fontconfig>
  <include ignore_missing="yes">/etc/fonts/fonts.conf</include>
  <dir>/usr/share/fonts</dir>
  <dir>$folder/root/usr/share/fonts</dir>
  <cachedir>$folder/fonts</cachedir>
</fontconfig>
END
cat > "$folder/chromium" <<END
#!/bin/sh
export LD_LIBRARY_PATH="$libraries" FONTCONFIG_FILE="$folder/fonts.conf"
exec "$folder/root/usr/lib/chromium/chromium" "\$@"
END
chmod +x "$folder/chromium"
