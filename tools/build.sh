# shellcheck shell=bash
# Shared by ./play and ./check: installs the packages that are missing, and builds a preset.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

# install_missing [LIST...]: by default the packages of both the game and the tests.
install_missing() {
	command -v apt-get >/dev/null || return 0 # elsewhere the build tells what is missing
	[ $# -gt 0 ] || set -- packages.txt tests/packages.txt
	local wanted missing install
	wanted=$(grep -hv '^#' "$@" | sort)
	mapfile -t missing < <(comm -23 <(echo "$wanted") <(installed <<<"$wanted" | sort))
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

# Prints those of the packages on standard input that are installed.
installed() {
	# shellcheck disable=SC2016
	xargs dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2>/dev/null |
		sed -n 's/^installed //p'
}

# build PRESET TARGET...
build() {
	local preset=$1
	shift
	local strict=ON
	[ "$preset" = release ] && strict=OFF # players may have a newer compiler, with new warnings
	local testing=ON
	[ "$*" = pellucor ] && testing=OFF # the game alone needs no test libraries
	local cache=build/$preset/CMakeCache.txt
	if [ -f "$cache" ] && ! [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$cache")" -ef . ]; then
		echo "The checkout has moved: configuring $preset afresh."
		rm -r "$cache" "build/$preset/CMakeFiles"
	fi
	cmake --preset "$preset" -DCMAKE_COMPILE_WARNING_AS_ERROR=$strict -DBUILD_TESTING=$testing >/dev/null
	cmake --build --preset "$preset" --target "$@"
}
