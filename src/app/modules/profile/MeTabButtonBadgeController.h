#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/object/Component.h"

namespace quillora::app {

/// The dot on the profile's tab: there is a new award, or a reply from the support desk.
class MeTabButtonBadgeController : public engine::Component {
protected:
    void onEnabled() override;
    void onDisabled() override { _changes.end(); }

private:
    engine::Ref<engine::Object> _badge;
    engine::Subscriptions _changes;

    REFLECT(MeTabButtonBadgeController, (engine::Component), _badge)
};

}  // namespace quillora::app
