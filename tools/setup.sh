#!/usr/bin/env bash
# Installs the packages that are missing and builds the given targets. Silent and quick when there is nothing to do.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
mkdir -p build

packages="g++ cmake ninja-build pkg-config libgtest-dev libsdl2-dev libgles-dev libegl-dev libgl1-mesa-dri
  libpugixml-dev libfreetype-dev libfontconfig-dev libstb-dev libturbojpeg0-dev libprotobuf-dev protobuf-compiler
  libcairo2-dev libpango1.0-dev fonts-noto-cjk"

fail() {  # message, log file
  echo "$1" >&2
  tail -n 60 "$2" >&2
  exit 1
}

install_missing() {
  local installed missing="" package root=""
  installed=" $(dpkg-query -W -f '${db:Status-Status}:${Package} ' $packages 2>/dev/null || true)"
  for package in $packages; do
    [[ $installed == *" installed:$package "* ]] || missing+=" $package"
  done
  [[ $missing ]] || return 0
  if [[ $(id -u) != 0 ]]; then
    root=sudo
    command -v sudo >/dev/null || { echo "Please install as root:$missing" >&2; exit 1; }
  fi
  echo "Installing$missing" >&2
  $root apt-get update </dev/null >build/install.log 2>&1 || true  # the lists at hand may do
  $root env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing \
    </dev/null >>build/install.log 2>&1 || fail "The packages could not be installed:" build/install.log
}

show_progress() {
  local line told="" erase=""
  if [[ -t 2 ]]; then erase=$'\r\033[K'; fi
  while IFS= read -r line; do
    if [[ $line == "New stand-in: "* ]]; then echo "${told:+$erase}$line" >&2; fi
    [[ $line == \[[1-9]* ]] || continue
    if [[ -t 2 ]]; then
      printf '\rBuilding %s ' "${line%%]*}]" >&2
    elif [[ ! $told ]]; then
      echo "Building" >&2
    fi
    told=yes
  done
  if [[ $told ]]; then printf '%s' "$erase" >&2; fi
}

if command -v dpkg-query >/dev/null; then install_missing; fi
if [[ ! -f build/build.ninja ]]; then
  cmake -G Ninja -S . -B build >build/build.log 2>&1 || fail "The build could not be set up:" build/build.log
fi
cmake --build build --target "$@" 2>&1 | tee build/build.log | show_progress || fail "The build failed:" build/build.log
