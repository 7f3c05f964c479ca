/*
 * Carries what the event screen is built from and opened with. An event's package holds the
 * prefabs and layout settings, and the settings for opening hold a copy of them beside the event
 * and the way the player came. The screen keeps that one value and reads from it for as long as it
 * lives.
 */
#pragma once

#include "modules/events_postcard/ui/cards/PostcardStageView.h"
#include "modules/events_postcard/ui/screen/PostcardParticleMaker.h"
#include "modules/events_postcard/ui/screen/PostcardScreenDynamicConfigurator.h"

namespace quillora::postcard {

struct PostcardEventScreenCreateSettings {
    engine::TemplateOf<PostcardStageView> PostcardStageViewPrefab;
    engine::TemplateOf<PostcardLevelView> PostcardLevelViewPrefab;
    // May be empty, and then a finished postcard is celebrated without particles.
    engine::TemplateOf<PostcardParticleMaker> ParticleMakerPrefab;
    PostcardEventScreenDynamicConfiguratorSettings DynamicConfiguratorSettings;

    REFLECT(PostcardEventScreenCreateSettings, (), PostcardStageViewPrefab, PostcardLevelViewPrefab,
            ParticleMakerPrefab, DynamicConfiguratorSettings)
};

/// In an event's package.
class PostcardEventScreenSettingsScriptable : public engine::Settings {
public:
    const PostcardEventScreenCreateSettings& EventScreenSettings() const { return _eventScreenSettings; }

private:
    PostcardEventScreenCreateSettings _eventScreenSettings;

    REFLECT(PostcardEventScreenSettingsScriptable, (engine::Settings), _eventScreenSettings)
};

/// What the screen is opened with.
struct PostcardEventScreenSettings {
    // Must be set before the screen opens, as the screen dereferences it without a check.
    engine::Ref<PostcardEvent> Ev;
    // Held by value, so the screen can clear its own copy when it is destroyed and let go of the
    // prefabs.
    PostcardEventScreenCreateSettings EventScreenSettings;
    std::string Placement;
    // WithFade applies to opening and closing alike. IsFromWinScreen makes the back button return
    // to the win screen instead of the start screen.
    bool WithFade = false, IsFromWinScreen = false;
};

}  // namespace quillora::postcard
