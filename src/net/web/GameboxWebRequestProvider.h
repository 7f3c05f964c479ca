/*
 * Ties each running request to the routine that drives it, under the id that `Abort` takes.
 * `Request` adds the entry; it goes when the request ends or is aborted.
 */
#pragma once

#include <map>

#include "engine/motion/Routine.h"
#include "net/web/IWebRequestProvider.h"

namespace quillora::net {

/// Runs its requests on a component, with which they end.
class GameboxWebRequestProvider : public engine::Tracked, public IWebRequestProvider {
public:
    explicit GameboxWebRequestProvider(engine::Ref<engine::Component> host, bool useGzipCompression = false)
        : _host(std::move(host)), _useGzipCompression(useGzipCompression) {}
    // The routines work on this object's map, so they are stopped before it goes; their callbacks
    // are not called.
    ~GameboxWebRequestProvider() override { AbortAll(); }

    Handle Request(RequestType type, WebRequestModel model, Callback callback) override;
    void Abort(std::int64_t requestId) override;
    void AbortAll() override;

private:
    struct Running {
        Handle request;
        engine::RoutineHandle routine;
    };

    engine::Routine Run(Handle handle, RequestType type, WebRequestModel model, Callback callback);

    engine::Ref<engine::Component> _host;
    const bool _useGzipCompression;
    std::map<std::int64_t, Running> _requests;

    REFLECT(GameboxWebRequestProvider, (engine::Tracked, IWebRequestProvider))
};

}  // namespace quillora::net
