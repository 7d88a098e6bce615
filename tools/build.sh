# Shared by ./play and ./check: installs the packages that are missing, and builds a preset.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

install_missing() {
	local wanted missing
	wanted=$(grep -v '^#' packages.txt)
	# shellcheck disable=SC2086
	missing=$(comm -23 <(sort <<<"$wanted") <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null |
		sed -n 's/^installed //p' | sort -u))
	[ -z "$missing" ] && return
	echo "Installing: "$missing
	local root=()
	[ "$(id -u)" = 0 ] || root=(sudo)
	"${root[@]}" apt-get update -q
	# shellcheck disable=SC2086
	"${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends $missing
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
