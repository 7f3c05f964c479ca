#pragma once

#include <cstdint>

namespace engine {

/// Numbers that look like chance. The same seed gives the same sequence on every machine, so only whole-number
/// arithmetic is used (Steele, Lea and Flood's SplitMix64).
class Random {
public:
    explicit Random(std::uint64_t seed) : _state(seed) {}

    std::uint64_t next() {
        std::uint64_t z = _state += 0x9e3779b97f4a7c15;
        z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
        z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
        return z ^ (z >> 31);
    }
    /// From 0 up to, not including, `end`, all equally likely; 0 when there is nothing to choose from.
    std::uint32_t below(std::uint32_t end) {
        while (true) {
            const std::uint64_t scaled = (next() >> 32) * end;
            // The few lowest results would come up once too often.
            if (end == 0 || static_cast<std::uint32_t>(scaled) >= -end % end)
                return static_cast<std::uint32_t>(scaled >> 32);
        }
    }
    /// Both ends can come up.
    int between(int min, int max) {
        const auto count = static_cast<std::uint32_t>(max) - static_cast<std::uint32_t>(min) + 1;
        return static_cast<int>(static_cast<std::uint32_t>(min) +
                                (count == 0 ? static_cast<std::uint32_t>(next()) : below(count)));
    }
    float between(float min, float max) {
        constexpr std::uint64_t Steps = 1u << 24;
        return min + (max - min) * (static_cast<float>(below(Steps + 1)) / static_cast<float>(Steps));
    }

private:
    std::uint64_t _state;
};

}  // namespace engine
