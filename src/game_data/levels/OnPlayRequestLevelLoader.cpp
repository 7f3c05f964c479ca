/*
 * Lets the player wait behind a loading screen for one level at a time. Each request has a number,
 * and `_awaited` holds the one that still counts. Leaving, success, failure and the timeout all
 * compare their number with it; the first to arrive clears it, and the rest then do nothing.
 */
#include "game_data/levels/OnPlayRequestLevelLoader.h"

#include "core/app/ApplicationUtils.h"
#include "core/di/ProjectContext.h"
#include "net/Call.h"

namespace kelda::vexa {

using quillora::core::ProjectContext;
using quillora::net::Call;

OnPlayRequestLevelLoader::OnPlayRequestLevelLoader()
    : _screen(ProjectContext::GetInstance<ILevelLoadingScreen>()),
      _loader(ProjectContext::GetInstance<VexaLevelsDataLoader>()),
      _levels(ProjectContext::GetInstance<VexaLevelsDataProvider>()) {}

OnPlayRequestLevelLoader::~OnPlayRequestLevelLoader() {
    // An exception must not leave a destructor, or the program would end; hence the guard.
    if (_awaited != 0 && _screen) engine::guarded([this] { EndWaiting(_awaited); });
}

void OnPlayRequestLevelLoader::LoadLevel(const VexaLevel& level, const VexaRegularCatalogServerData& catalog,
                                         std::function<void()> onSuccess, std::function<void()> onFailed) {
    // Comes before a new number is given, so an earlier request that is still awaited isn't
    // disturbed.
    if (!quillora::utils::ApplicationUtils::IsInternetConnection()) {
        _screen->OpenNoInternetPopup();
        return Call(onFailed);
    }
    // A second request moves `_awaited` from 1 to 2, and late answers to request 1 no longer
    // match.
    const int request = _awaited = ++_requests;
    const engine::Ref self(this);
    _screen->Open([self, request] {
        if (self && self->_awaited == request) self->_awaited = 0;
    });
    // Shared by the timer and the download, so it may be called twice; `EndWaiting` lets only the
    // first through.
    const auto fail = [self, request, onFailed = std::move(onFailed)] {
        if (!self || !self->EndWaiting(request)) return;
        self->_screen->OpenSomethingWrongPopup();
        Call(onFailed);
    };
    const auto downloaded = [self, request, level, quality = catalog.Meta.Quality, onSuccess = std::move(onSuccess),
                             fail] {
        // Only compares and doesn't end the waiting yet, because `fail` below must still find the
        // request awaited to show its popup.
        if (!self || self->_awaited != request) return;
        // Else the caller would ask for the same download again, without end.
        if (!self->_levels->GetLevelBundleData(level, quality)) return fail();
        self->EndWaiting(request);
        Call(onSuccess);
    };
    // It may join a download that began before anybody waited, and has all the time in the world.
    _patience.play(engine::sequence().wait(Patience).onCompleted(fail));
    // Started after the timer, since it may fail before it returns, and `EndWaiting` must then
    // find the timer already running to stop it.
    _loader->LoadLevel(level, catalog, downloaded, fail);
}

bool OnPlayRequestLevelLoader::EndWaiting(int request) {
    if (_awaited != request) return false;
    // Cleared before the screen closes, as closing may call `onLeft`, which then finds nothing to
    // do.
    _awaited = 0;
    _patience.stop();
    _screen->Close();
    return true;
}

}  // namespace kelda::vexa
