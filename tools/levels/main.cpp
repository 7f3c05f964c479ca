/*
 * Builds catalogs for the shipped editions from word lists and writes them into the project
 * folder, starting from a seed or, with --mend, from what was read there before.
 */
#include <cstdio>
#include <exception>

#include "ClueGauge.h"
#include "LevelFiles.h"
#include "engine/app/Application.h"

int main(int count, char** arguments) try {
    using namespace quillora::tools;
    if (count < 3) {
        std::fprintf(stderr, "usage: %s WORD_LISTS PROJECT_FOLDER [SEED | --mend]\n", arguments[0]);
        return 2;
    }
    const std::string project = arguments[2], how = count > 3 ? arguments[3] : "1";
    engine::Application application;
    ClueGauge gauge;
    Sources sources{arguments[1], [&](const std::string& clue) { return gauge.fitOf(clue); }};
    // Any other text must start with a number, or std::stoull throws and the program returns 1.
    if (how == "--mend")
        sources.former = Read(ShippedEditions(), project);
    else
        sources.seed = std::stoull(how);
    Write(MakeCatalogs(ShippedEditions(), sources), project);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
