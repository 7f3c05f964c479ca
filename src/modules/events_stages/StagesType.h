#pragma once

#include "modules/events_core/analytics/AnalyticsTypes.h"

namespace quillora::stages {

/// The names of the assets that a type finds in its packages.
struct AssetNames {
    std::string_view Banner, Resources;  ///< the tables of contents, see "PackageTables.h"
    // In both bundles.
    std::string_view Texts, Themes;
    std::string_view Sounds = {};  ///< none: the type's events bring no sounds
};

/// What a type is, and where it goes its own way. Each has one, as a constant.
struct StagesType {
    std::uint32_t Id = 0;
    modules::ModuleIdentity Module;  ///< the name is that of its events in reports
    std::string_view Directory;      ///< of its saves
    std::string_view Switch;         ///< in the remote configuration: 1 lets it run
    /// Packages that came with an older version than this are downloaded again.
    std::string_view OldestPackages;
    std::string_view Link;  ///< what a deep link to its events aims at
    AssetNames Assets;

    /// An event that the configuration drops while it is played goes on to its end, unless the game is closed before.
    bool KeepsDropped = false;
    /// An event without a duration has no end, and doesn't end at once.
    bool NeedsDuration = false;
    /// The configuration no longer moves the end of an event that is won.
    bool KeepsEndOfWon = false;
    /// A new Levels package waits for the next start, like the others, and isn't put in place at once.
    bool KeepsLevels = false;
    /// A new banner waits for the next start also while the one in use is missing from the device.
    bool KeepsBanner = false;
    /// Players without levels of their own get those of the base balance, and not of their variant.
    bool SharesDefaultLevels = false;
    /// Of the assets that a package lacks, each is reported, and not only the first.
    bool ReportsAllMissing = false;
    /// A report by this name tells all that an incomplete banner lacks.
    std::string_view BannerSubject = {};
    /// The banner of an event whose last popup nobody came for goes at once, and doesn't slide out.
    bool DropsMissedBanner = false;
    /// A theme that lacks a colour of the game-end window counts as broken.
    bool NeedsAllColors = false;
    /// Analytics hears of a win when the last level is done, and not when the event is over.
    bool ReportsWinAtOnce = false;
    /// And hears a second time that the time is up when nobody came for the last popup.
    bool RepeatsTimeout = false;
    /// The game may ask how many of its events have ended.
    bool CountsEnded = false;
    /// The report of an event's end has 0 for the stage and the player's group when there is no balance.
    bool EndNeedsBalance = false;

    /// What reports say of one of its events.
    events::AnalyticsEventMeta Describe(std::string analyticsId, std::uint32_t eventId) const {
        return {std::move(analyticsId), eventId, std::string(Module.Name), std::string(Module.Version)};
    }
};

}  // namespace quillora::stages
