#pragma once

#include "core/di/ProjectContext.h"
#include "shell/services/SoundManager.h"

namespace quillora::kit {

/// The service, or none when it isn't bound. Unlike `ProjectContext::GetInstance` it never starts the program's
/// context.
template <class T>
engine::Ref<T> FindService() {
    engine::Ref<T> service;
    core::ProjectContext::TryGetInstance(service);
    return service;
}

inline void PlayButtonClick() {
    if (const auto sound = FindService<shell::SoundManager>()) sound->PlayButtonClick();
}

}  // namespace quillora::kit
