#pragma once

#include "app/modules/ModuleContext.h"
#include "engine/assets/Template.h"
#include "modules/multiplayer/notifications/IMultiplayerToastManager.h"
#include "modules/multiplayer/protocol/MultiplayerNetworkConfig.h"

namespace quillora::app {

/// Binds what the games with friends keep on the device, also while they are switched off: a player who wants to be
/// forgotten is forgotten here too.
class MultiplayerDataContext : public core::ScriptableContext {
public:
    MultiplayerDataContext();

protected:
    void InitContainer() override;

    REFLECT(MultiplayerDataContext, (core::ScriptableContext))
};

/// Builds the games with friends and joins them to the game. Whether they start is said in their settings.
class MultiplayerContext : public ModuleContext {
public:
    MultiplayerContext();

protected:
    void OnContainerInitialize() override;

private:
    engine::Ref<multiplayer::MultiplayerManagerSettings> _multiplayerManagerSettings;
    engine::TemplateOf<multiplayer::IMultiplayerToastManager> _toastManager;

    REFLECT(MultiplayerContext, (ModuleContext), _multiplayerManagerSettings, _toastManager)
};

}  // namespace quillora::app
