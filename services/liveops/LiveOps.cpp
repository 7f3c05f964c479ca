/*
 * Lays the stored changes over the schedule and tells clients the outcome. The methods that edit
 * go through `change`, which decodes the stored document, edits it and writes it back whole; the
 * others decode a copy of their own, and what they add to it is lost. For the master
 * configuration, `runsUntil` gathers the runs, `configOf` describes each one that is wanted, and
 * `packagesOf` names its files. The addresses given there lead back to `answerPackage`, which
 * finds the run and the file in the path.
 */
#include "services/liveops/LiveOps.h"

#include "core/extensions/Dates.h"
#include "core/json/Json.h"
#include "modules/events_core/config/MasterConfig.h"
#include "services/AwardIds.h"
#include "services/Bodies.h"
#include "storage/files/CrcCalculator.h"

namespace services {

using namespace quillora;
using engine::Value;
using extensions::ToUnixTimestamp;

namespace {

constexpr char Document[] = "liveops";
// In the order of `EventPackage`, which begins at 1, hence the - 1 at each use. The names are file
// names and also keys in the stored changes, so a renamed one would no longer find its old
// changes.
constexpr const char* PackageNames[] = {"banner", "resources", "localization", "levels"};

// `updates` is added to the version, and `fromEvent` names another folder to take the file from,
// or is empty for the run's own. `isBroken` spoils what is downloaded; `isUnchecked` makes the
// configuration give 0 as the checksum.
struct PackageChanges {
    std::uint32_t updates = 0;
    std::string fromEvent;
    bool isBroken = false, isUnchecked = false;

    REFLECT(PackageChanges, (), updates, fromEvent, isBroken, isUnchecked)
};

struct RunChanges {
    bool isDropped = false;
    std::map<std::string, PackageChanges> packages;

    REFLECT(RunChanges, (), isDropped, packages)
};

/// All that differs from the schedule.
struct Changes {
    bool isScheduleSuspended = false;
    // Runs are only ever added here, as their number gives the next id.
    std::vector<EventRun> started;
    std::map<std::uint32_t, RunChanges> runs;

    // Adds an entry when there is none, so even those who only read need a `Changes` that isn't
    // const.
    PackageChanges& of(std::uint32_t id, EventPackage package) {
        return runs[id].packages[PackageNames[static_cast<int>(package) - 1]];
    }

    REFLECT(Changes, (), isScheduleSuspended, started, runs)
};

Changes changesIn(const Value& document) {
    Changes changes;
    json::FromValue(document, changes);
    return changes;
}

void change(Store& store, const std::function<void(Changes&)>& edit) {
    store.change(Document, [&](Value& document) {
        Changes changes = changesIn(document);
        edit(changes);
        document = json::ToValue(changes);
    });
}

std::vector<EventRun> runsUntil(const Content& content, const Changes& changes, std::uint32_t until) {
    // A suspended schedule loses its past runs as well, not just the coming ones.
    auto runs = changes.isScheduleSuspended ? std::vector<EventRun>() : scheduledRuns(content, until);
    std::ranges::copy_if(changes.started, std::back_inserter(runs), [&](auto& run) { return run.start <= until; });
    return runs;
}

/// Below "events/". The runs take the sets of levels in turn.
std::string fileOf(const Content& content, const std::string& event, EventPackage package, int round) {
    const std::string file = fmt::format("{}/{}", event, PackageNames[static_cast<int>(package) - 1]);
    if (package != EventPackage::Levels) return file;
    // Counts from 1 up to the first gap; the set 0 is taken for granted. With "levels.1" and
    // "levels.2" there are 3 sets, and round 4 gets 4 % 3, "levels.1".
    int sets = 1;
    while (content.read(fmt::format("events/{}.{}", file, sets))) ++sets;
    return fmt::format("{}.{}", file, round % sets);
}

std::vector<events::MasterConfigEventPackage> packagesOf(const Content& content, const EventRun& run,
                                                         Changes& changes) {
    using enum EventPackage;
    std::vector<events::MasterConfigEventPackage> packages;
    for (const EventPackage package : {Banner, Resources, Localization, Levels}) {
        const PackageChanges& changed = changes.of(run.id, package);
        const auto file =
            fileOf(content, changed.fromEvent.empty() ? run.event : changed.fromEvent, package, run.round);
        const auto bytes = content.read("events/" + file);
        // An event may do without a package; it is then left out of the configuration.
        if (!bytes) continue;
        // A checksum of 1000 after two updates gives the version 1002, so an update is fetched
        // even when the content is the same.
        const std::uint32_t crc = data_management::CrcCalculator::GetCrc(std::as_bytes(std::span(*bytes)));
        // Each run has packages of its own, as a client deletes them when the run is over. Clients only ask whether two
        // versions are the same, so the checksum serves as one: whatever is built anew is fetched anew.
        packages.push_back({.PackageType = static_cast<std::uint32_t>(package),
                            .PackageId = run.id,
                            .UpdatedAtUnix = crc + changed.updates,
                            .SizeBytes = static_cast<std::uint32_t>(bytes->size()),
                            .Url = fmt::format("events/{}/{}", run.id, file),
                            .Crc = changed.isUnchecked ? 0 : crc});
    }
    return packages;
}

/// What an event's "event.json" says.
struct Description {
    std::uint32_t type = 0;
    std::vector<std::string> medals;
    StartConditions conditions;
    std::string specific;

    REFLECT(Description, (), type, medals, conditions, specific)
};

/// What it leaves out, the event says that it is like.
Description descriptionOf(const Content& content, const std::string& event) {
    const auto text = content.read(fmt::format("events/{}/event.json", event));
    if (!text) throw std::invalid_argument("There is no event " + event);
    const Value own = Value::parse(*text);
    const Value* model = own.find("like");
    // The model is read first, so that the event's own fields are laid over it. It may have a
    // model itself, but the chain must end and never lead back to the event.
    Description description = model ? descriptionOf(content, model->asString()) : Description();
    json::FromValue(own, description);
    return description;
}

events::MasterConfigEvent configOf(const Content& content, const EventRun& run, Changes& changes) {
    using enum events::EventConditionType;
    const Description description = descriptionOf(content, run.event);
    events::MasterConfigEvent event{.Meta = {{.EventType = description.type,
                                              .EventId = run.id,
                                              .UpdatedAtUnix = run.start,
                                              .AnalyticsId = fmt::format("{}_{}", run.event, run.round),
                                              .DurationSec = run.seconds}},
                                    .Packages = packagesOf(content, run, changes)};
    std::ranges::copy(std::as_bytes(std::span(description.specific)), std::back_inserter(event.SpecificConfigData));
    StartConditions conditions{{DateUtc, run.start}, {Tutorial, 1}};
    // Later ones win: if the event asks for Tutorial 3 and the run for 5, it is 5; if neither
    // names it, the 1 from above stays.
    for (const StartConditions& more : {description.conditions, run.conditions})
        for (const auto& [condition, parameter] : more) conditions[condition] = parameter;
    for (const auto& [condition, parameter] : conditions)
        event.Meta->StartConditions[static_cast<std::uint32_t>(condition)] = parameter;
    // An update of any package makes the event newer too: two of the banner and one of the levels
    // add 3 to the start.
    for (const auto& [name, package] : changes.runs[run.id].packages) event.Meta->UpdatedAtUnix += package.updates;
    // The second number is the place among the medals, from 0, as the size is read before the
    // medal is added.
    for (const std::uint32_t medal : medalsOf(content, run))
        event.Awards.push_back({medal, static_cast<std::uint32_t>(event.Awards.size())});
    return event;
}

}  // namespace

std::uint32_t LiveOps::runningId(const std::string& event) const {
    const std::uint32_t now = ToUnixTimestamp(_clock.now());
    // The start belongs to the run and the end doesn't. Scheduled runs are looked at before
    // started ones.
    for (const EventRun& run : runsUntil(_content, changesIn(_store.read(Document)), now))
        if (run.event == event && now < run.end()) return run.id;
    throw std::invalid_argument(event + " isn't running");
}

std::optional<EventRun> LiveOps::published(std::uint32_t id) const {
    Changes changes = changesIn(_store.read(Document));
    const std::uint32_t now = ToUnixTimestamp(_clock.now());
    // There is no limit to the past, so a run that ended long ago is still found.
    for (const EventRun& run : runsUntil(_content, changes, now + AnnouncedDaysAhead * SecondsPerDay))
        if (run.id == id && !changes.runs[id].isDropped) return run;
    return std::nullopt;
}

std::vector<std::uint32_t> medalsOf(const Content& content, const EventRun& run) {
    std::vector<std::uint32_t> ids;
    for (const std::string& medal : descriptionOf(content, run.event).medals)
        ids.push_back(eventMedalId(medal, run.round));
    return ids;
}

void LiveOps::suspendSchedule() {
    change(_store, [](Changes& changes) { changes.isScheduleSuspended = true; });
}

std::uint32_t LiveOps::start(const std::string& event, core::DateTime utc, int days, StartConditions conditions) {
    EventRun run{.event = event,
                 .start = ToUnixTimestamp(utc),
                 .seconds = days * SecondsPerDay,
                 .conditions = std::move(conditions)};
    change(_store, [&](Changes& changes) {
        // Numbered within the edit, from the list as it is stored at that time: the third started
        // run, of whatever event, gets round 2 and id 3. The ids in the schedule have to keep
        // clear of these.
        run.round = static_cast<int>(changes.started.size());
        run.id = run.round + 1;
        changes.started.push_back(run);
    });
    return run.id;
}

// Only a mark, so `bringBack` restores the run along with the changes to its packages.
void LiveOps::drop(std::uint32_t id) {
    change(_store, [&](Changes& changes) { changes.runs[id].isDropped = true; });
}

void LiveOps::bringBack(std::uint32_t id) {
    change(_store, [&](Changes& changes) { changes.runs[id].isDropped = false; });
}

void LiveOps::update(std::uint32_t id, EventPackage package, const std::string& fromEvent) {
    change(_store, [&](Changes& changes) {
        ++changes.of(id, package).updates;
        // Without a name, a folder chosen earlier stays; to return to the run's own, name its
        // event.
        if (!fromEvent.empty()) changes.of(id, package).fromEvent = fromEvent;
    });
}

void LiveOps::breakPackage(std::uint32_t id, EventPackage package) {
    change(_store, [&](Changes& all) { all.of(id, package).isBroken = all.of(id, package).isUnchecked = true; });
}

// `isUnchecked` stays set, so the configuration goes on giving 0 as the checksum.
void LiveOps::mend(std::uint32_t id, EventPackage package) {
    change(_store, [&](Changes& changes) { changes.of(id, package).isBroken = false; });
}

HttpAnswer LiveOps::answerMasterConfig(const HttpRequest& request) const {
    Changes changes = changesIn(_store.read(Document));
    const std::uint32_t now = ToUnixTimestamp(_clock.now());
    // Commas on both sides keep the id 12 from being found in "112,5". The header must list the
    // ids without spaces.
    const std::string kept = fmt::format(",{},", request.header("X-Nimbo-Cached"));
    events::MasterConfig config{.Success = true};
    for (const EventRun& run : runsUntil(_content, changes, now + AnnouncedDaysAhead * SecondsPerDay)) {
        const bool isRecent = now < run.end() + ListedDaysAfter * SecondsPerDay;
        const bool isWanted = isRecent || kept.find(fmt::format(",{},", run.id)) != std::string::npos;
        // A dropped run is left out even if the client still keeps it.
        if (isWanted && !changes.runs[run.id].isDropped) config.Content.push_back(configOf(_content, run, changes));
    }
    return answerWith(config);
}

HttpAnswer LiveOps::answerHosts(const Hosts& hosts) {
    return answerWith(events::CdnResponse{.Success = true, .Content = {{hosts}}});
}

HttpAnswer LiveOps::answerPackage(const std::string& name) const {
    const std::filesystem::path path(name), event = path.parent_path();
    // "events/7/spring/levels.1" is read from "events/spring/levels.1": the id 7 only tells the
    // runs apart.
    HttpAnswer answer = answerFile(_content, "events" / event.filename() / path.filename(), 0);
    const auto id = static_cast<std::uint32_t>(std::stoul(event.parent_path().filename()));
    // The stem of "levels.1" is "levels", the key of the package. Overwriting the bytes keeps the
    // length, so the size in the configuration still holds.
    if (changesIn(_store.read(Document)).runs[id].packages[path.stem()].isBroken) std::ranges::fill(answer.body, '?');
    return answer;
}

}  // namespace services
