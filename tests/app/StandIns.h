/*
 * Puts a test's context ahead of the listed modules' own by registering it first and then moving
 * each of theirs behind it.
 */
#pragma once

#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/assets/Assets.h"

/// Registers stand-ins for modules, so that they are found before the game's own.
inline void registerStandIns(quillora::core::IContext& standIns) {
    using namespace quillora::core;
    // Makes the protected Container reachable through a member pointer, without changing
    // ScriptableContext.
    struct Opened : ScriptableContext {
        using ScriptableContext::Container;
    };
    ProjectContext::RegisterContext(standIns);
    for (const char* asset : {"events/context", "events/wallets", "tournaments/context", "multiplayer/context"}) {
        ContextBase& own = (engine::app().assets().get<ScriptableContext>(asset).*&Opened::Container)();
        // A module that wasn't registered stays so.
        if (!ProjectContext::IsContextRegistered(own)) continue;
        ProjectContext::UnregisterContext(own);
        ProjectContext::RegisterContext(own);
    }
}
