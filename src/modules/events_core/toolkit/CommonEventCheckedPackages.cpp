/*
 * Ties each validator's failure to a new download of its package, and sums up the state of the
 * packages as one line of text. The constructor connects the validators before it hands them to
 * the base controller, and `Terminate` stops both the downloads and the validators.
 */
#include "modules/events_core/toolkit/CommonEventCheckedPackages.h"

#include <fmt/ranges.h>

namespace quillora::events {

CommonEventCheckedPackages::CommonEventCheckedPackages(SubControllerPackages& service,
                                                       std::shared_ptr<AnalyticsEventMeta> meta, Packages current,
                                                       Packages update,
                                                       std::map<EventPackageType, Validator> validators)
    : _ownValidators(std::move(validators)) {
    // Subscribing comes before `Initialize`, so that a failure raised as early as in there is
    // heard. The handler takes a plain pointer: a shared one, held by the validator's own event,
    // would keep the validator alive for ever.
    for (const auto& [type, validator] : _ownValidators)
        validator->Fail.subscribe(this, [this, type, failed = validator.get()] {
            // `FailLogic` marks the package as validated just before it raises `Fail`. Clearing
            // the flags here lets the package that comes next be judged afresh.
            failed->ResetFlags();
            GetPackageFileController(type)->ReDownloadBrokenPackage(true);
        });
    Initialize(service, std::move(meta), current, update, Validators(_ownValidators.begin(), _ownValidators.end()));
}

void CommonEventCheckedPackages::Terminate() {
    StopDownload();
    for (const auto& [type, validator] : _ownValidators) validator->Terminate();
}

std::string CommonEventCheckedPackages::Describe(bool haveConditionsPassed) const {
    using enum EventPackageType;
    std::vector<std::string> items;
    if (haveConditionsPassed) items.push_back("conditions_passed");
    // Either one item stands for all packages or each that holds is named. With only the levels
    // downloaded, nothing valid and the conditions not passed, the result is "levels_downloaded";
    // with nothing at all it is empty.
    const auto list = [&](std::string_view adjective, bool isAll, auto holds) {
        if (isAll) return items.push_back(fmt::format("all_{}", adjective));
        for (const auto& [type, name] :
             {std::pair{Banner, "banner"}, {Resources, "res"}, {Levels, "levels"}, {Localization, "loc"}})
            if (holds(type)) items.push_back(fmt::format("{}_{}", name, adjective));
    };
    list("downloaded", IsAllDownloaded(),
         [&](EventPackageType type) { return GetPackageFileController(type)->IsDownloaded(); });
    list("valid", IsAllValid(), [&](EventPackageType type) { return GetPackageValidator(type)->IsPackageValid(); });
    return fmt::format("{}", fmt::join(items, ","));
}

}  // namespace quillora::events
