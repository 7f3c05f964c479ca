#pragma once

#include "modules/events_core/types/IEventTypeController.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentEvent;
class PaperPlaneTournamentEventsProcessor;

/// Tells the main menu which banners to show.
class PaperPlaneTournamentProviderBanner : public events::IEventTypeProviderBanner {
public:
    explicit PaperPlaneTournamentProviderBanner(const PaperPlaneTournamentEventsProcessor& processor)
        : _processor(processor) {}

    std::vector<events::BannerRequestMeta> GetVisibleBanners() override;
    void RequestShowBanner(const PaperPlaneTournamentEvent& ev) const;
    void RequestHideBanner(std::uint32_t eventId) const;

private:
    const PaperPlaneTournamentEventsProcessor& _processor;
};

/// Asks the game for its ordinary levels: the type has none of its own.
class PaperPlaneTournamentProviderLevels : public events::IEventTypeProviderLevels {
public:
    using Request = const events::EventPlayRequest&;

    /// Both outlive it, and the services may still be missing.
    PaperPlaneTournamentProviderLevels(const PaperPlaneTournamentEventsProcessor& processor,
                                       const events::EventInitializationData& services)
        : _processor(processor), _services(services) {}

    std::vector<std::byte> GetBytesFromLevelPack(std::uint32_t eventId, std::uint32_t fileHash) override;
    void EventLevelStarted(Request) override {}
    void EventLevelCompleted(Request, std::uint32_t, const events::Boosters&, const std::any&) override {}
    void EventLevelLose(Request, std::uint32_t, const events::Boosters&, const std::any&) override {}
    void EventLevelProgressChanged(Request, float) override {}

private:
    const PaperPlaneTournamentEventsProcessor& _processor;
    const events::EventInitializationData& _services;
};

}  // namespace quillora::paper_plane
