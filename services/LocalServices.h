#pragma once

#include <atomic>

#include "engine/base/Reflect.h"
#include "services/Clock.h"
#include "services/Content.h"
#include "services/Store.h"
#include "services/friends/Friends.h"
#include "services/liveops/LiveOps.h"
#include "services/tournaments/Tournaments.h"

namespace services {

/// What can go wrong with an answer.
enum class Fault {
    Status,         ///< an error status
    Busy,           ///< the same with the answer's headers, which may tell when to ask again
    Silence,        ///< no byte at all
    Late,           ///< whole, but only after `LateSeconds`
    Stall,          ///< nothing more after half of the body
    CutOff,         ///< the connection ends after half of the body
    Outdated,       ///< the last one to this path that was not spoilt, as from a copy that lags behind
    WrongChecksum,  ///< the first byte is another, so that texts can't be read either
    Empty,
    LogInPage,  ///< that of a hotspot, in its place and with the status 200
    GZip        ///< not wrong, but packed
};
ENUM_NAMES(Fault, Status, Busy, Silence, Late, Stall, CutOff, Outdated, WrongChecksum, Empty, LogInPage, GZip)

/// Answers for all of the maker's services on this machine's loopback address. The README names what it answers to.
class LocalServices {
public:
    static constexpr int DefaultStatus = 503, LateSeconds = 2;

    /// What they are told lies in `stateFolder`; without one it ends with them.
    explicit LocalServices(std::vector<std::filesystem::path> contentFolders, int port = 0,
                           std::filesystem::path stateFolder = {});
    /// Whether those of another program on this machine have the port.
    static bool areAt(int port) { return askServer(port, NamePath) == Name; }

    std::string url(const std::string& path = "/") const { return _server.url(path); }
    Clock& clock() { return _clock; }
    LiveOps& liveOps() { return _liveOps; }
    Tournaments& tournaments() { return _tournaments; }
    Friends& friends() { return _friends; }
    const Store& store() const { return _store; }

    /// Every request so far, in the order in which they came.
    std::vector<HttpRequest> requests() const;
    /// Those whose path contains the text.
    std::vector<HttpRequest> requestsTo(std::string_view path) const;
    /// Spoils so many of the next answers to requests whose path contains the text.
    void spoil(const std::string& path, Fault fault, int times = 1'000'000, int status = DefaultStatus);
    void heal();
    /// From now on there is a newer version of every level, and another puzzle for every day.
    void renewCatalogs();

private:
    static constexpr char NamePath[] = "/control/name", Name[] = "The game's local services\n";
    struct Spoilt {
        std::string path;
        Fault fault;
        int times;
        int status;
    };

    HttpAnswer answer(const HttpRequest& request);
    HttpAnswer answerUnspoilt(const HttpRequest& request);
    HttpAnswer answerControl(const HttpRequest& request);

    const Content _content;
    Store _store;
    Clock _clock;
    LiveOps _liveOps{_content, _store, _clock};
    Tournaments _tournaments{_store, _clock};
    Friends _friends{_content, _store, _clock};
    mutable std::mutex _mutex;
    std::vector<HttpRequest> _requests;
    std::vector<Spoilt> _spoilt;
    std::map<std::string, HttpAnswer> _lastAnswers;  // by path
    std::atomic<int> _renewals = 0;
    HttpServer _server;
};

}  // namespace services
