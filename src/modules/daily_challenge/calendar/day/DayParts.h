#pragma once

#include "engine/assets/Asset.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "modules/common/progress/ProgressRing.h"

namespace quillora::daily {

/// Pictures of the digits, 0 first.
class DailyChallengeNumberSprites : public engine::Settings {
public:
    std::vector<engine::Ref<engine::Sprite>> NumbersDefaultSprites, NumbersBoldSprites;

    REFLECT(DailyChallengeNumberSprites, (engine::Settings), NumbersDefaultSprites, NumbersBoldSprites)
};

/// The ring around a day that has been begun.
using DailyChallengeCalendarDayProgressBar = modules::ProgressRing;

/// What a completed day shows in place of its number.
class DailyChallengeCompletedDayBehaviour : public engine::Component {
public:
    engine::Ref<engine::Image> Background, Star;

    REFLECT(DailyChallengeCompletedDayBehaviour, (engine::Component), Background, Star)
};

/// The name of a weekday above its column.
class DailyChallengeCalendarDayShortBehaviour : public engine::Component {
public:
    engine::Ref<engine::Label> Text;

    REFLECT(DailyChallengeCalendarDayShortBehaviour, (engine::Component), Text)
};

}  // namespace quillora::daily
