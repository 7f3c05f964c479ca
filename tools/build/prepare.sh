# Sourced by ./play and ./test: installs what is missing, sets up a build folder and builds in it.

# What stands at the script's head, which names every option.
usage() {
    sed -n '/^# /p; /^#$/p; /^set /q' "$0" | cut -c3-
}
first=  # the option that says what to build: the scripts look for it there
for argument in "$@"; do
    shift
    if [[ $argument == -h || $argument == --help ]]; then
        usage
        exit
    elif [ -z "$argument" ]; then  # such as the value of a variable that isn't set
        { echo "An argument is empty"; usage; } >&2
        exit 2
    elif [[ $argument == -* ]] && ! grep -qwF -e "$argument" <(usage); then
        { echo "There is no option $argument"; usage; } >&2
        exit 2
    elif [[ $argument == --gallery || $argument == --sanitize ]]; then
        first=$argument
    else
        set -- "$@" "$argument"
    fi
done
set -- ${first:+"$first"} "$@"
cd -P "$(dirname "${BASH_SOURCE[0]}")/../.."

# missing_packages <lists...>
missing_packages() {
    comm -13 <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2> /dev/null | sed -n 's/^installed //p' | sort) \
        <(sort -u "$@")
}

# install_packages [further lists...]: always what playing needs.
install_packages() {
    local missing admin=()
    mapfile -t missing < <(missing_packages tools/packages.txt "$@")
    [ ${#missing[@]} -eq 0 ] && return
    [ "$(id -u)" -eq 0 ] || admin=(sudo)
    if ! type "${admin[@]}" apt-get &> /dev/null; then
        echo "Please install these packages of Debian 12 or 13 first: ${missing[*]}" >&2
        exit 1
    fi
    echo "Installing ${missing[*]}"
    "${admin[@]}" apt-get update -qq
    "${admin[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -q --no-install-recommends --no-upgrade "${missing[@]}"
}

# configure <folder> [cmake options...]: with the tests as soon as their packages are there. Until `build` has ended,
# others have to wait, as two builds at once would break each other.
# A folder remembers WARNINGS_AS_ERRORS, as changing it compiles everything again.
configure() {
    local folder=$1 tests=ON setup
    shift
    [ -z "$(missing_packages tools/test_packages.txt)" ] || tests=OFF
    set -- -DTESTS=$tests ${WARNINGS_AS_ERRORS:+"-DCMAKE_COMPILE_WARNING_AS_ERROR=$WARNINGS_AS_ERRORS"} "$@"
    setup="$PWD $*"
    mkdir -p "$folder"
    exec {lock}<> "$folder/setup"  # the lock, and what CMake was last called with, or its complaint
    if ! flock -n "$lock"; then
        echo "Waiting for another build"
        flock "$lock" || true  # some file systems know no locks
    fi
    # Ninja runs CMake by itself when one of its files has changed, but knows nothing of options that are set by hand.
    [[ $(cat "$folder/setup") != "$setup" || $folder/CMakeCache.txt -nt $folder/setup ]] || return 0
    # After the project's folder has moved, CMake wants to begin anew, and so does ccache with the precompiled headers.
    if ! grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt"; then
        find "$folder" -name "*.gch" -delete
        set -- --fresh "$@"
    fi
    cmake -S . -B "$folder" -G Ninja "$@" > "$folder/setup" 2>&1 || { cat "$folder/setup"; exit 1; }
    echo "$setup" > "$folder/setup"
}

# build <folder> [targets...]
build() {
    run_ninja "$@"
    exec {lock}<&-
}

# run_ninja <folder> [targets...]: a terminal sees one line that goes with the build, a log one line for each tenth.
run_ninja() {
    local line made all clear=
    [ ! -t 1 ] || clear=$'\r\e[K'
    NINJA_STATUS='Building %f %t ' ninja -C "$@" 2>&1 | {
        trap "" INT  # ninja has a last word
        while IFS= read -r line; do
            if [[ $line =~ ^Building\ ([0-9]+)\ ([0-9]+) ]]; then
                made=${BASH_REMATCH[1]} all=${BASH_REMATCH[2]}
                if [ -t 1 ]; then
                    echo -n "${clear}Building: $made of $all"
                elif ((all >= 10 && made * 10 / all > (made - 1) * 10 / all)); then
                    echo "Building: $made of $all"
                fi
            elif [[ ! $line =~ ^(ninja: (Entering|no work)|-- ) ]]; then
                echo "$clear$line"
            fi
        done
        echo -n "$clear"
    }
}
