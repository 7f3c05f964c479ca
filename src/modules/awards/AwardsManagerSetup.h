/*
 * Defines what the awards module needs from its host, as interfaces and references, so that it
 * doesn't depend on the game itself. AwardsManager::Init takes the struct by value, keeps it, and
 * builds its own parts from it.
 */
#pragma once

#include <memory>

#include "engine/base/Ref.h"

namespace quillora::data_management {
// Forward declarations are enough to hold references; code that calls these types has to include
// their headers.
class IDataProvider;
}
namespace quillora::json {
class IJsonProvider;
}
namespace quillora::localization {
class LocalizationControllerBase;
}
namespace quillora::net {
class VNetwork;
}
namespace quillora::platform {
class INimboAbController;
class INimboAppController;
}  // namespace quillora::platform

namespace quillora::awards {

enum class AwardsSoundPlacements { click };

class IAwardsAdapterSounds {
public:
    virtual ~IAwardsAdapterSounds() = default;
    virtual void SoundRequest(AwardsSoundPlacements placement) = 0;
};

class IAwardsAdapterChallenges {
public:
    virtual ~IAwardsAdapterChallenges() = default;
    /// True when the calendar of the daily challenge was opened at that month.
    virtual bool OpenCalendar(int year, int month) = 0;
};

/// What the game hands to the awards.
struct AwardsManagerSetup {
    engine::Ref<data_management::IDataProvider> DataProvider;
    engine::Ref<json::IJsonProvider> JsonProvider;
    engine::Ref<platform::INimboAppController> NimboAppController;
    // AwardsManager hands out this and the next adapter by dereferencing them, so both must be set
    // before their getters are used.
    std::shared_ptr<IAwardsAdapterSounds> AwardsAdapterSounds;
    std::shared_ptr<IAwardsAdapterChallenges> AdapterChallenges;
    engine::Ref<net::VNetwork> Network;
    engine::Ref<localization::LocalizationControllerBase> LocalizationController;
    engine::Ref<platform::INimboAbController> AbController;
};

}  // namespace quillora::awards
