# Sourced by ./play and ./test: installs what is missing and sets up a build folder.

cd "$(dirname "${BASH_SOURCE[0]}")/../.."

install_packages() {
    local missing=() package
    while read -r package; do
        dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
    done < tools/packages.txt
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing ${missing[*]}"
    local admin=()
    [ "$(id -u)" -eq 0 ] || admin=(sudo)
    "${admin[@]}" apt-get update -qq
    "${admin[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" > /dev/null
}

# configure <folder> [cmake options...]
configure() {
    local folder=$1
    shift
    cmake -S . -B "$folder" -G Ninja "$@" > "$folder.log" 2>&1 || { cat "$folder.log"; exit 1; }
    rm -f "$folder.log"
}
