/*
 * Plays live events and tournaments for the carousel of the main menu, so that tests decide when a
 * banner starts, ends or vanishes. One object is bound to both interfaces in a context of its own,
 * and the menu fetches its host and its tournament banner from it. Running says which events
 * exist: a change reaches the slots at once while the host is shown, otherwise OnShow() catches up
 * with it. The host and the tournament banner point back to this object, which therefore has to
 * outlive the menu.
 */
#pragma once

// Live events and tournaments as far as the main menu's carousel sees them.

#include <map>

#include "app/StandIns.h"
#include "app/features/EventType.h"
#include "app/modules/banners/BannerModules.h"
#include "core/di/ProjectContext.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "localization/Languages.h"

namespace quillora::app {

class BannerModulesStandIn : public engine::Tracked, public ILiveEventsBanners, public ITournamentsBanners {
public:
    struct Event {
        EventType Type;
        std::uint32_t Start = 0;
        // Set by the first showing, which moves the banner in. A test that begins with true gets a
        // banner that simply stands there.
        bool WasSeen = false;
    };

    BannerModulesStandIn() {
        _context.Bind<ILiveEventsBanners>(*this);
        _context.Bind<ITournamentsBanners>(*this);
        registerStandIns(_context);
    }
    // Runs before the members are destroyed, so the context is taken out of the project while it
    // still exists.
    ~BannerModulesStandIn() override { core::ProjectContext::UnregisterContext(_context); }

    /// Its banner says "Event <id>".
    void Begin(std::uint32_t id, Event event) {
        // Has to come first, because Host::Show() looks the event up in Running. With the menu
        // hidden this is all that happens, and the next OnShow() brings the banner.
        Running[id] = event;
        if (_host && _host->IsShown) _host->Show(id);
    }
    void End(std::uint32_t id) {
        // While the host is shown, the id must have a banner, since Hide() takes its holder out
        // without asking. While it is hidden, the holder stays until the next OnShow().
        Running.erase(id);
        if (_host && _host->IsShown) _host->Hide(id);
    }
    /// As when the module throws a banner away, without a word to its slot.
    void Destroy(std::uint32_t id) {
        Running.erase(id);
        // An id without a holder yields an empty node and nothing is destroyed. There is no motion
        // here, unlike in End().
        if (auto holder = _host->Holders.extract(id)) holder.mapped()->DoDestroy();
    }
    // The flag is set before the event is raised, as the banner reads it while handling the event.
    void SetTournament(bool isOn) { HasTournament = isOn, _updated.raise(); }

    std::map<std::uint32_t, Event> Running;
    bool HasTournament = false, IsTournamentInFocus = false, AreEventsVisible = true;
    // Counts taps on cards of events and of the tournament together.
    int Clicks = 0;

private:
    struct Host : engine::Component, modules::IEventBannersHost {
        void Initialize(modules::GetBannerHolderDelegate provider) override { Provider = std::move(provider); }
        void OnShow() override {
            IsShown = true;
            // Removes the banners of events that ended while the menu was hidden. DoDestroy() runs
            // just for those, because && stops at an event that is still running, and the comma
            // turns the call into true for the erasure.
            std::erase_if(Holders, [&](const auto& each) {
                return !Module->Running.contains(each.first) && (each.second->DoDestroy(), true);
            });
            // Includes events that already have a holder. They are shown again without a motion,
            // as WasSeen is true by then.
            for (const auto& [id, event] : Module->Running) Show(id);
        }
        void OnHide() override { IsShown = false; }
        void OnSubscribe() override {}
        void OnUnsubscribe() override {}

        void Show(std::uint32_t id) {
            Event& event = Module->Running.at(id);
            // Creates an empty entry for a new id, which the reference then fills. An id shown
            // before keeps its holder, so the provider is asked once for it.
            auto& holder = Holders[id];
            if (!holder) {
                holder = &Provider(static_cast<std::uint32_t>(event.Type), id, event.Start);
                Module->MakeCard(holder->ContentParent().object(), fmt::format("Event {}", id), "paper_plane");
            }
            // exchange() hands back the old value: false at the first showing, which makes it
            // animated, and true from then on.
            holder->DoAnimationShow(!std::exchange(event.WasSeen, true), nullptr);
        }
        void Hide(std::uint32_t id) {
            // Taken out before the motion starts, so an event that begins again under the same id
            // meanwhile gets a fresh holder. The copy in the callback keeps the old one alive
            // until it has moved away.
            const auto holder = Holders.extract(id).mapped();
            holder->DoAnimationHide([holder] { holder->DoDestroy(); });
        }

        BannerModulesStandIn* Module = nullptr;
        modules::GetBannerHolderDelegate Provider;
        std::map<std::uint32_t, engine::Ref<modules::IBannerHolder>> Holders;
        bool IsShown = false;
    };

    struct TournamentBanner : ui::BannerBase {
        void UpdateBannerState() override {
            // Leaves _wasTournamentSeen untouched while the banner is hidden, which saves the
            // motion for the moment when it can be watched.
            if (!IsShown()) return;
            const bool isOn = Module->HasTournament;
            // Leaving is always animated, arriving just the first time. Switching off resets the
            // memory, so the next tournament moves in again.
            const bool animated = !isOn || !Module->_wasTournamentSeen;
            Module->_wasTournamentSeen = isOn;
            SetBannerState(isOn ? ui::BannerState::Active : ui::BannerState::Hidden, animated, nullptr);
        }
        void OnInitialize() override { Module->_updated.subscribe(this, &TournamentBanner::UpdateBannerState); }
        void OnBecomeVisible() override {}
        void OnSubscribe() override {}
        void OnUnsubscribe() override {}
        void OnFocused() override {}
        bool HasView() const override { return true; }

        BannerModulesStandIn* Module = nullptr;
    };

    bool IsVisible() const override { return AreEventsVisible; }
    modules::IEventBannersHost& AddBannersHost(engine::Object& object) override {
        // Keeps the host for Begin(), End() and Destroy() and returns it in one step. The callback
        // gives it the way back to this object.
        return *(_host = &object.add<Host>([this](Host& host) { host.Module = this; }));
    }

    bool Enabled() const override { return true; }
    bool HasActiveAndVisibleTournament() const override { return HasTournament; }
    engine::Event<>& TournamentUpdated() override { return _updated; }
    ui::BannerBase& CreateBanner(engine::Object& parent) override {
        return MakeCard(parent, "Tournament", "bulb").add<TournamentBanner>([this](auto& made) { made.Module = this; });
    }
    void AllowBanner(ui::BannerBase&) override {}
    void BannerFocusChanged(ui::BannerBase&, bool isFocus) override { IsTournamentInFocus = isFocus; }

    engine::Object& MakeCard(engine::Object& parent, const std::string& title, const std::string& picture) {
        engine::Object& card = _assets.get<engine::Template>("card")->instantiate(&parent);
        card.getInChildren<engine::Label>()->setText(title);
        card.find("Picture")->get<engine::Image>()->setSprite(
            _assets.get<engine::Sprite>("widgets/rewarded/" + picture));
        card.get<engine::Button>()->onClick.subscribe(this, [this] { ++Clicks; });
        return card;
    }

    // MakeCard() depends on this layout: a Button at the root, a child named "Picture" with an
    // Image, and a Label for the title.
    MadeAssets _assets{
        {{"card.json", R"({ "name": "Card", "rect": { "stretch": "all", "margin": [0, 0, 5, 0] }, "Button": {},
        "Image": { "sprite": "daily/banner/button", "type": "Sliced", "color": "#fffdf8" },
        "children": [
          { "name": "Picture", "rect": { "stretch": "all", "margin": [12, 12, 12, 48] }, "Image": { "preserveAspect": true } },
          { "name": "Title", "rect": { "stretch": "bottom", "height": 48 },
            "Label": { "font": "fonts/bold", "fontSize": 17, "color": "#22384a", "horizontal": "Center" } } ] })"}}};
    core::ContextBase _context;
    engine::Ref<Host> _host;
    engine::Event<> _updated;
    // Kept here and not in the banner, so it survives when the menu makes a new one.
    bool _wasTournamentSeen = false;

    REFLECT(BannerModulesStandIn, (engine::Tracked, ILiveEventsBanners, ITournamentsBanners))
};

}  // namespace quillora::app
