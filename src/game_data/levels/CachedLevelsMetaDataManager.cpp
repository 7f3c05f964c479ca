/*
 * Holds the set of downloaded levels in memory between a read at initialization and later writes.
 * Adding and removing only mark the set as changed; `Save` copies it into the stored list and
 * writes that. Saves come from callers and from the end of a session.
 */
#include "game_data/levels/CachedLevelsMetaDataManager.h"

#include "core/di/ProjectContext.h"
#include "game_data/saves/LocalDataManagerBase.h"
#include "platform/app/INimboAppController.h"

namespace kelda::vexa {

using quillora::core::ProjectContext;
using quillora::platform::NimboSessionState;

CachedLevelsMetaDataManager::CachedLevelsMetaDataManager() {
    DependOn<quillora::platform::INimboAppController>();
}

void CachedLevelsMetaDataManager::OnInitialize() {
    _wrapper = quillora::game::OpenSave<CachedLevelsMetaDataWrapper>(
        *ProjectContext::GetInstance<quillora::storage::LocalStorage>(), "CachedLevelsMeta");
    const auto& levels = _wrapper->Data().CachedLevels;
    _cachedLevels.insert(levels.begin(), levels.end());
    ProjectContext::GetInstance<quillora::platform::INimboAppController>()->SessionStateChanged().subscribe(
        [self = engine::Ref(this)](NimboSessionState state) {
            // A session that may stop is reason enough to write; a later stop costs nothing if
            // nothing has changed since.
            if (state != NimboSessionState::may_stop && state != NimboSessionState::stopped) return;
            // The plug-in tells it on a thread of its own.
            engine::app().tasks().runOnMain([self] {
                // Checked on the main thread, as the manager may be gone by the time the task
                // runs.
                if (self) self->Save();
            });
        });
    SetInitialized();
}

void CachedLevelsMetaDataManager::AddCachedLevel(const VexaLevel& level) {
    // A level that is already known doesn't cause a write.
    if (IsInitialized() && _cachedLevels.insert(level).second) _isDirty = true;
}

void CachedLevelsMetaDataManager::RemoveCachedLevel(const VexaLevel& level) {
    if (_cachedLevels.erase(level)) _isDirty = true;
}

void CachedLevelsMetaDataManager::Save() {
    if (!_isDirty) return;
    _wrapper->Data().CachedLevels.assign(_cachedLevels.begin(), _cachedLevels.end());
    // After a failed write the mark stays, so the next `Save` tries again.
    if (_wrapper->Write().IsSuccess()) _isDirty = false;
}

}  // namespace kelda::vexa
