#pragma once

#include <cstdint>
#include <random>
#include <utility>

namespace quillora::tools {

/// The same seed gives the same numbers on every machine.
class Random {
public:
    explicit Random(std::uint64_t seed) : _numbers(seed) {}

    /// From 0 to below `limit`.
    std::uint32_t below(std::uint32_t limit) { return static_cast<std::uint32_t>((_numbers() >> 32) * limit >> 32); }

    template <class List>
    void shuffle(List& list) {
        for (std::size_t i = list.size(); i > 1; --i)
            std::swap(list[i - 1], list[below(static_cast<std::uint32_t>(i))]);
    }

private:
    std::mt19937_64 _numbers;
};

}  // namespace quillora::tools
