#pragma once

#include "core/app/ApplicationUtils.h"
#include "core/di/ProjectContext.h"
#include "modules/multiplayer/Constants.h"
#include "platform/app/INimboAppController.h"
#include "storage/LocalStorage.h"

namespace quillora::multiplayer {

/// Base of the services that keep one record each. Its file is read when somebody first asks for it, and written in the
/// background.
template <storage::Record R>
class MultiplayerDataManager : public core::VInitializeBase {
public:
    void SaveData() { _wrapper->WriteAsync(); }
    /// The next use begins a new record.
    void ClearAllUserData(const platform::DataRemoved& callback) {
        _wrapper->Delete();
        if (callback) callback();
    }

protected:
    MultiplayerDataManager() { DependOn<platform::INimboAppController, storage::LocalStorage>(); }

    R& Data() const { return _wrapper->Data(); }

    void OnInitialize() override {
        const auto folder = utils::ApplicationUtils::SaveDirectory() / MultiplayerConstants::Paths::RootDirectory;
        _wrapper = core::ProjectContext::GetInstance<storage::LocalStorage>()
                       ->template CreateDataWrapper<storage::LazyDataWrapper<R>>(folder, std::string(R::record.name));
        core::ProjectContext::GetInstance<platform::INimboAppController>()->RemoveUserData().subscribe(
            this, [this](const platform::DataRemoved& callback) { ClearAllUserData(callback); });
        SetInitialized();
    }

private:
    std::shared_ptr<storage::LazyDataWrapper<R>> _wrapper;
};

}  // namespace quillora::multiplayer
