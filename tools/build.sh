# shellcheck shell=bash
# Shared by ./play and ./check: installs the packages that are missing, and builds a preset.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

install_missing() {
	command -v apt-get >/dev/null || return 0 # elsewhere the build tells what is missing
	local missing install
	mapfile -t missing < <(comm -23 <(grep -v '^#' packages.txt | sort) <(installed | sort))
	[ ${#missing[@]} = 0 ] && return
	echo "Installing: ${missing[*]}"
	install="apt-get update -q && DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends ${missing[*]}"
	if [ "$(id -u)" = 0 ]; then
		sh -c "$install"
	elif command -v sudo >/dev/null; then
		sudo sh -c "$install"
	else
		echo "Please let root run: $install" >&2
		exit 1
	fi
}

installed() {
	# shellcheck disable=SC2016
	grep -v '^#' packages.txt | xargs dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2>/dev/null |
		sed -n 's/^installed //p'
}

# build PRESET TARGET...
build() {
	local preset=$1
	shift
	local strict=ON
	[ "$preset" = release ] && strict=OFF # players may have a newer compiler, with new warnings
	cmake --preset "$preset" -DCMAKE_COMPILE_WARNING_AS_ERROR=$strict >/dev/null
	cmake --build --preset "$preset" --target "$@"
}
