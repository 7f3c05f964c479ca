#pragma once

#include "services/Clock.h"
#include "services/Store.h"
#include "services/liveops/Schedule.h"

namespace services {

/// Numbered as in the master configuration.
enum class EventPackage { Banner = 1, Resources, Localization, Levels };

/// The service of the live events: it tells a client of the runs that are on, about to begin, or over for so short a
/// time that a player who comes back still hears how they ended; later only for as long as the client keeps them. What
/// is changed here outlives the services, and a game hears of it in its next session. Any thread may use it.
class LiveOps {
public:
    static constexpr int AnnouncedDaysAhead = 3, ListedDaysAfter = 2;

    LiveOps(const Content& content, Store& store, const Clock& clock)
        : _content(content), _store(store), _clock(clock) {}

    /// Of the run that is on now; `event` is the name of its folder. Throws when there is none.
    std::uint32_t runningId(const std::string& event) const;
    /// None when the run is dropped, or was never announced.
    std::optional<EventRun> published(std::uint32_t id) const;
    /// From now on there are only the runs of `start`.
    void suspendSchedule();
    /// A run beside the schedule; answers its id.
    std::uint32_t start(const std::string& event, quillora::core::DateTime utc, int days,
                        StartConditions conditions = {});
    /// It vanishes from the configuration.
    void drop(std::uint32_t id);
    void bringBack(std::uint32_t id);
    /// A newer version: with the same content, or with that of another event's folder.
    void update(std::uint32_t id, EventPackage package, const std::string& fromEvent = {});
    /// It arrives and can't be read. So that it passes the download, the configuration names no checksum any more.
    void breakPackage(std::uint32_t id, EventPackage package);
    void mend(std::uint32_t id, EventPackage package);

    HttpAnswer answerMasterConfig(const HttpRequest& request) const;
    static HttpAnswer answerHosts(const Hosts& hosts);
    /// A file of a content host: "events/<id of the run>/<event>/<package>".
    HttpAnswer answerPackage(const std::string& name) const;

private:
    const Content& _content;
    Store& _store;
    const Clock& _clock;
};

/// The ids of an event's medals, the best first.
std::vector<std::uint32_t> medalsOf(const Content& content, const EventRun& run);

}  // namespace services
