#include "game_data/levels/OnPlayRequestLevelLoader.h"

#include "core/app/ApplicationUtils.h"
#include "core/di/ProjectContext.h"
#include "net/Call.h"

namespace kelda::vexa {

using quillora::core::ProjectContext;
using quillora::net::Call;

OnPlayRequestLevelLoader::OnPlayRequestLevelLoader()
    : _screen(ProjectContext::GetInstance<ILevelLoadingScreen>()),
      _loader(ProjectContext::GetInstance<VexaLevelsDataLoader>()) {}

void OnPlayRequestLevelLoader::LoadLevel(const VexaLevel& level, const VexaRegularCatalogServerData& catalog,
                                         std::function<void()> onSuccess, std::function<void()> onFailed) {
    if (!quillora::utils::ApplicationUtils::IsInternetConnection()) {
        _screen->OpenNoInternetPopup();
        return Call(onFailed);
    }
    const int request = _awaited = ++_requests;
    const engine::Ref self(this);
    _screen->Open([self, request] {
        if (self && self->_awaited == request) self->_awaited = 0;
    });
    _loader->LoadLevel(
        level, catalog,
        [self, request, onSuccess = std::move(onSuccess)] {
            if (self && self->EndWaiting(request)) Call(onSuccess);
        },
        [self, request, onFailed = std::move(onFailed)] {
            if (!self || !self->EndWaiting(request)) return;
            self->_screen->OpenSomethingWrongPopup();
            Call(onFailed);
        });
}

bool OnPlayRequestLevelLoader::EndWaiting(int request) {
    if (_awaited != request) return false;
    _awaited = 0;
    _screen->Close();
    return true;
}

}  // namespace kelda::vexa
