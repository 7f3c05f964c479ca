#include <cstdio>
#include <exception>
#include <filesystem>

#include "Catalogs.h"
#include "LevelFiles.h"

/// usage: make_levels WORD_LISTS FOLDER [SEED]
int main(int count, char** arguments) try {
    using namespace quillora::tools;
    if (count < 3) {
        std::fprintf(stderr, "usage: %s WORD_LISTS FOLDER [SEED]\n", arguments[0]);
        return 2;
    }
    const std::filesystem::path folder = arguments[2];
    const auto catalogs = MakeCatalogs(arguments[1], count > 3 ? std::stoull(arguments[3]) : 1);
    std::filesystem::remove_all(folder / "levels");
    std::filesystem::remove_all(folder / "catalogs");
    std::filesystem::remove_all(folder / "tutorials");
    Write(catalogs, folder);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
