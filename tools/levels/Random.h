#pragma once

#include <cstdint>
#include <numeric>
#include <optional>
#include <random>
#include <span>
#include <utility>

namespace quillora::tools {

/// The same seed gives the same numbers on every machine.
class Random {
public:
    explicit Random(std::uint64_t seed) : _numbers(seed) {}

    /// From 0 to below `limit`.
    std::uint32_t below(std::uint32_t limit) { return static_cast<std::uint32_t>((_numbers() >> 32) * limit >> 32); }
    /// Above 0 and below 1.
    double share() { return (static_cast<double>(_numbers() >> 32) + 0.5) / 0x1p32; }

    /// A position in the list, each as often as its weight says. None when all are 0.
    std::optional<std::size_t> pick(std::span<const double> weights) {
        double left = std::accumulate(weights.begin(), weights.end(), 0.) * share();
        for (std::size_t i = 0; i < weights.size(); ++i)
            if ((left -= weights[i]) < 0) return i;
        return std::nullopt;
    }

    template <class List>
    void shuffle(List& list) {
        for (std::size_t i = list.size(); i > 1; --i)
            std::swap(list[i - 1], list[below(static_cast<std::uint32_t>(i))]);
    }

private:
    std::mt19937_64 _numbers;
};

}  // namespace quillora::tools
