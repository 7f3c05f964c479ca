/*
 * Sends each request to the service for its path and spoils answers on demand. Requests under
 * "/control/" steer the services and are neither recorded nor spoilt. Any other is recorded,
 * matched with the faults on order, answered as usual, and only then spoilt. Connections run on
 * threads of their own, so a mutex guards the record, the faults and the last answers; it is
 * released while an answer is made or spoilt.
 */
#include "services/LocalServices.h"

#include <cstdio>
#include <thread>

#include "core/extensions/DateOption.h"
#include "core/extensions/GZip.h"
#include "engine/base/Value.h"
#include "services/DailyMonths.h"
#include "services/awards/Awards.h"
#include "services/tournaments/PaperPlanes.h"

namespace services {

using engine::Value;

namespace {

/// Where the content hosts are; several, so that clients can be seen to try the next one.
constexpr std::string_view hostPaths[] = {"/cdn1", "/cdn2"};

// Works on the finished answer in place. The faults that concern sending only set the ending,
// which the server acts on later. Replacing the whole answer drops its headers; changing the body
// alone keeps them.
void spoilAnswer(HttpAnswer& answer, Fault fault, int status) {
    using Ending = HttpAnswer::Ending;
    switch (fault) {
        case Fault::Status:
            answer = {.status = status, .body = "Spoilt"};
            break;
        case Fault::Busy:
            answer.status = status;
            answer.body = "Spoilt";
            break;
        case Fault::Silence:
            answer.ending = Ending::Silent;
            break;
        case Fault::Late:
            // Holds up only the thread of this connection, as the caller has released the lock.
            std::this_thread::sleep_for(std::chrono::seconds(LocalServices::LateSeconds));
            break;
        case Fault::Stall:
            answer.ending = Ending::Stalled;
            break;
        case Fault::CutOff:
            answer.ending = Ending::CutOff;
            break;
        case Fault::Outdated:
            break;  // it is already
        case Fault::WrongChecksum:
            // Flips the lowest bit, so "{" becomes "z". Length and headers stay, and a tag among
            // them no longer fits the body.
            if (!answer.body.empty()) answer.body[0] ^= 1;
            break;
        case Fault::Empty:
            answer.body.clear();
            break;
        case Fault::LogInPage:
            answer = {.body = "<!DOCTYPE html><title>Welcome</title><form>Your room number: <input></form>"};
            break;
        case Fault::GZip:
            const auto bytes = std::as_bytes(std::span(answer.body));
            // Packed into a buffer of its own first, because `bytes` still looks into the body
            // that the next line overwrites.
            const auto packed = *quillora::utils::GZipUtils::Compress(std::vector(bytes.begin(), bytes.end()));
            answer.body.assign(reinterpret_cast<const char*>(packed.data()), packed.size());
            answer.headers.emplace_back("Content-Encoding", "gzip");
    }
}

}  // namespace

// The server may call `answer` as soon as it is built, so everything that an answer uses must
// exist by then. What counts is the order of declaration in the class, where the server is last;
// it is therefore also destroyed first.
LocalServices::LocalServices(std::vector<std::filesystem::path> contentFolders, int port,
                             std::filesystem::path stateFolder)
    : _content(std::move(contentFolders)),
      _store(std::move(stateFolder)),
      _server([this](const HttpRequest& request) { return answer(request); }, port) {}

HttpAnswer LocalServices::answer(const HttpRequest& request) {
    if (request.path.starts_with("/control/")) return answerControl(request);
    std::optional<Spoilt> spoilt;
    {
        std::lock_guard lock(_mutex);
        _requests.push_back(request);
        // The oldest matching fault with turns left wins, and one request uses up one turn of one
        // fault. Spent ones stay in the list with 0 and are passed over.
        const auto found = std::find_if(_spoilt.begin(), _spoilt.end(), [&](const Spoilt& next) {
            return next.times > 0 && request.path.find(next.path) != std::string::npos;
        });
        if (found != _spoilt.end()) {
            --found->times;
            // A copy, since another thread may add to the list or clear it once the lock is gone.
            spoilt = *found;
        }
    }
    // Made even when a fault will replace it, so the services take in the request either way.
    HttpAnswer answer = answerUnspoilt(request);
    {
        std::lock_guard lock(_mutex);
        // Makes an empty answer with the status 200 for a new path, and that is what an outdated
        // answer is when nothing unspoilt came before. The path has no query, so requests that
        // differ only there share one entry.
        HttpAnswer& last = _lastAnswers[request.path];
        if (spoilt && spoilt->fault == Fault::Outdated) answer = last;
        if (!spoilt) last = answer;
    }
    if (spoilt) spoilAnswer(answer, spoilt->fault, spoilt->status);
    return answer;
}

// Routes by path and turns whatever a service throws into an answer, so services can refuse a
// request by throwing.
HttpAnswer LocalServices::answerUnspoilt(const HttpRequest& request) {
    const std::string& path = request.path;
    Hosts hosts;
    try {
        for (const std::string_view host : hostPaths) {
            hosts.push_back(url(std::string(host)));
            // The list of hosts may still be incomplete inside this loop; the answers given here
            // don't need it.
            if (!path.starts_with(host)) continue;
            // Skips the slash as well: "/cdn1/levels/a" gives "levels/a". For a bare "/cdn1" the
            // minimum keeps the start at the end of the path, where `substr` gives an empty name
            // instead of throwing.
            const std::string name = path.substr(std::min(host.size() + 1, path.size()));
            if (name.starts_with("daily/")) return answerDailyPackage(_content, name, _renewals);
            if (name.starts_with("events/")) return _liveOps.answerPackage(name);
            return answerFile(_content, name, _renewals);
        }
        if (path == "/api/v1/awards") return answerAwardsCatalog(_content, request, hosts, _clock.now());
        if (path == "/api/v1/migrate") return answerAwardsMigration(request);
        if (path == "/api/v2/awards") return answerUserAwards(_store, request);
        if (path.starts_with(Friends::Path)) return _friends.answer(request, _renewals);
        if (path == "/api/v2/coord") return answerCoord(hosts);
        if (path == "/liveops/api/v2/event_core") return _liveOps.answerMasterConfig(request);
        if (path == "/liveops/api/v2/coord") return LiveOps::answerHosts(hosts);
        if (path == "/api/v2/content") return answerResources(_content, request);
        if (path == "/api/v1/dc-content") return answerDailyMonths(_content, request, hosts, _clock.now(), _renewals);
        if (path == "/2.0") return _tournaments.answer(request);
        if (path.starts_with("/2.0/")) return answerPaperPlanes(_content, _store, _liveOps, _clock, request);
        if (path == "/timestamp") return answerTime(_clock);
        if (path.starts_with("/api/v1/content/")) return answerCatalog(_content, request, hosts, _renewals);
    } catch (const std::exception& error) {
        // The game only goes without what it has asked for. A longer path of the planes' service names the player.
        std::fprintf(stderr, "%s: %s\n", path.starts_with("/2.0/") ? "/2.0/" : path.c_str(), error.what());
        // A month header that can't be read ends here, for instance, and not as the server's own
        // 500.
        return {.status = 400, .body = error.what()};
    }
    return {.status = 404, .body = "There is no service at " + path};
}

// Paths that ask for something return at once; those that order something fall through to the
// common "Done". An order that throws answers 400 with the reason.
HttpAnswer LocalServices::answerControl(const HttpRequest& request) {
    try {
        if (request.path == NamePath) return {.body = Name};
        if (request.path == "/control/requests") {
            std::string all;
            // Goes through a copy, so the lock isn't held while the texts are put together.
            for (const HttpRequest& next : requests()) all += next.text() + "\n\n";
            return {.body = all};
        }
        if (request.path == "/control/heal") {
            heal();
        } else if (request.path == "/control/renew") {
            renewCatalogs();
        } else if (request.path == "/control/date") {
            _clock.set(quillora::extensions::ParseDateOption(request.body));
        } else if (request.path == "/control/tournament") {
            const Value order = Value::parse(request.body);
            // Both numbers are read before the running tournament is finished: an order that
            // throws here leaves it as it was.
            const int levels = static_cast<int>(order.at("levelsToCalibrate").asInteger(0, 100));
            const std::int64_t minutes = order.at("minutes").asInteger(1, 1'000'000);
            _tournaments.finish();
            // In seconds: 90 minutes are 5400.
            _tournaments.start({.levelsToCalibrate = levels}, minutes * 60);
        } else if (request.path == "/control/spoil") {
            const Value order = Value::parse(request.body);
            const auto fault = engine::enumValue<Fault>(order.at("fault").asString());
            if (!fault) throw std::invalid_argument("There is no such fault");
            // Both are optional. Without "times" the fault lasts for a million answers, in effect
            // until it is healed.
            const Value* times = order.find("times");
            const Value* status = order.find("status");
            // The path "/cdn1" with the fault "Busy" and 3 times gives the next three answers of
            // the first host the status 503, while the second host goes on as before.
            spoil(order.at("path").asString(), *fault,
                  times ? static_cast<int>(times->asInteger(1, 1'000'000)) : 1'000'000,
                  status ? static_cast<int>(status->asInteger(200, 599)) : DefaultStatus);
        } else {
            return {.status = 404};
        }
        return {.body = "Done\n"};
    } catch (const std::exception& error) {
        return {.status = 400, .body = std::string(error.what()) + "\n"};
    }
}

std::vector<HttpRequest> LocalServices::requests() const {
    std::lock_guard lock(_mutex);
    return _requests;
}

std::vector<HttpRequest> LocalServices::requestsTo(std::string_view path) const {
    std::vector<HttpRequest> all = requests();
    // The same test as for faults: the text may stand anywhere in the path, and the query doesn't
    // count.
    std::erase_if(all, [&](const HttpRequest& request) { return request.path.find(path) == std::string::npos; });
    return all;
}

void LocalServices::spoil(const std::string& path, Fault fault, int times, int status) {
    std::lock_guard lock(_mutex);
    // Goes to the end, so an older fault that matches the same request is used up first.
    _spoilt.push_back({path, fault, times, status});
}

void LocalServices::heal() {
    std::lock_guard lock(_mutex);
    // Requests that have already drawn a fault keep their copy and are still spoilt.
    _spoilt.clear();
}

void LocalServices::renewCatalogs() {
    // Only counts; the answers work out from the number what is new, so those made before stay as
    // they are.
    ++_renewals;
}

}  // namespace services
