/*
 * Runs each file of the corpus folder through the fuzzer's entry point once, where a crash or an
 * abort ends the whole test program.
 */
#include <gtest/gtest.h>

#include "engine/platform/Files.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

TEST(TournamentAnswers, WithstandWhatTheFuzzerFound) {
    for (const auto& file : std::filesystem::directory_iterator("tests/modules/tournaments/fuzz/corpus")) {
        const auto bytes = engine::loadFile(file.path());
        LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size());
    }
}
