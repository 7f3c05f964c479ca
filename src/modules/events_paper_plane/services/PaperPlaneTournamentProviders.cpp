/*
 * Describes tournaments to the main menu as banner requests and reads level files out of an
 * event's package. The list of banners and the level bytes are worked out from the processor's
 * events at each call, and nothing is kept in between. Showing and hiding a single banner go out
 * as raised events instead.
 */
#include "modules/events_paper_plane/services/PaperPlaneTournamentProviders.h"

#include "modules/events_paper_plane/services/PaperPlaneTournamentEventsProcessor.h"

namespace quillora::paper_plane {

namespace {

// Shared by the list and the show request, so both describe an event in the same way.
events::BannerRequestMeta BannerOf(const PaperPlaneTournamentEvent& ev) {
    return {Constants::EventTypeId, ev.EventId(), ev.Banner(), ev.MetaData().StartDate};
}

}  // namespace

std::vector<events::BannerRequestMeta> PaperPlaneTournamentProviderBanner::GetVisibleBanners() {
    std::vector<events::BannerRequestMeta> banners;
    for (const PaperPlaneTournamentEvent* ev : _processor.Events())
        if (ev->IsCanShowFullUi() && ev->Banner() &&
            !ev->MetaData().HasFlag(PaperPlaneTournamentEventFlags::BannerDisappearShown))
            banners.push_back(BannerOf(*ev));
    return banners;
}

void PaperPlaneTournamentProviderBanner::RequestShowBanner(const PaperPlaneTournamentEvent& ev) const {
    BannerRequestShow.raise(BannerOf(ev));
}

void PaperPlaneTournamentProviderBanner::RequestHideBanner(std::uint32_t eventId) const {
    BannerRequestHide.raise(Constants::EventTypeId, eventId);
}

std::vector<std::byte> PaperPlaneTournamentProviderLevels::GetBytesFromLevelPack(std::uint32_t eventId,
                                                                                 std::uint32_t fileHash) {
    const PaperPlaneTournamentEvent* ev = _processor.GetEvent(eventId);
    // An unknown id gives empty bytes, and `_services` is not touched before this check.
    if (!ev) return {};
    const auto& package = ev->Package(events::EventPackageType::Levels);
    return _services.Packages->GetQlrResourceBytes(package.PackageType, package.PackageId, fileHash);
}

}  // namespace quillora::paper_plane
