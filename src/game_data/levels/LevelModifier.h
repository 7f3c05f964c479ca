#pragma once

#include <memory>
#include <vector>

#include "game/model/level/LevelConfig.h"

namespace quillora::game {

/// Changes levels for the players in a group of an A/B test.
class ILevelAbTest {
public:
    virtual ~ILevelAbTest() = default;
    virtual void Apply(LevelConfig& config) const = 0;
};

/// Every level passes through here before it is played. The game runs no such test at present.
class LevelModifier {
public:
    explicit LevelModifier(std::vector<std::shared_ptr<ILevelAbTest>> abTests = {}) : _abTests(std::move(abTests)) {}

    void ApplyModifications(LevelConfig& config) const {
        for (const auto& test : _abTests) test->Apply(config);
    }

private:
    std::vector<std::shared_ptr<ILevelAbTest>> _abTests;
};

}  // namespace quillora::game
