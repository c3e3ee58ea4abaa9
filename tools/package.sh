#!/bin/sh
# Puts the folder together that the client reads its data from: package.sh REPOSITORY PACKAGE
set -e
repository=$1
package=$2

rm -rf "$package/src"
mkdir -p "$package/src" "$package/res"
(cd "$repository/src" && find . -name '*.xml') | while read -r file; do
  mkdir -p "$(dirname "$package/src/$file")"
  ln -s "$repository/src/$file" "$package/src/$file"
done

for folder in "$repository"/res/*; do
  case ${folder##*/} in
    UI | TX | fonts | sound) cp -rsf "$folder" "$package/res/" ;;  # file by file: stand-ins lie between them
    *) ln -sfn "$folder" "$package/res/${folder##*/}" ;;
  esac
done
find "$package/res" -xtype l -delete
