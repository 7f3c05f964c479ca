#pragma once

#include "app/StandIns.h"
#include "game_data/games/GameInstanceSavers.h"
#include "platform/standin/Advertisement.h"
#include "player/BoardPlayer.h"
#include "screens/session/GameInstanceDependencies.h"

/// Binds a stand-in for a module of the running program, for as long as it lives.
template <class Interface>
class Module {
public:
    explicit Module(Interface& standIn) {
        _context.Bind<Interface>(standIn);
        registerStandIns(_context);
    }
    ~Module() { quillora::core::ProjectContext::UnregisterContext(_context); }

private:
    quillora::core::ContextBase _context;
};

/// A player past the first level, who uses hints and swaps.
class HelpsTest : public BoardTest {
protected:
    quillora::game::SaveDataManager& saves() const { return service<quillora::game::SaveDataManager>(); }
    quillora::game::GameInstanceAnalyticsData& counters() const {
        return *session().GameInstanceSaver->AnalyticsData();
    }
    std::u16string hand() const { return game().LetterHands[quillora::game::PlayerType::User].Letters(); }

    void startWith(int hints, int swaps) {
        startPastFirstLevel();
        saves().ConsumableItems.SetHints(hints);
        saves().ConsumableItems.SetSwaps(swaps);
        startGame();
    }
    void watchAdvertisement() {
        waitUntil("an advertisement", [&] { return find<quillora::platform::standin::Advertisement>() != nullptr; });
        tapText("Close");
    }

    /// The names of the events so far that begin with one of these, in their order.
    static std::vector<std::string> eventsLike(std::initializer_list<std::string_view> beginnings) {
        std::vector<std::string> names;
        for (const auto& call : Journal::Calls("AnalyticsPlugin.AnalyticsSendEvent")) {
            const std::string& name = call.items()[0].asString();
            if (std::ranges::any_of(beginnings, [&](auto beginning) { return name.starts_with(beginning); }))
                names.push_back(name);
        }
        return names;
    }
    /// The parameters of the last event of a name, as "screen=main_screen placement=".
    static std::string last(std::string_view event) {
        const auto all = Journal::Events(event);
        if (all.empty()) return "never sent";
        std::string parameters;
        for (const auto& [name, value] : all.back().members())
            parameters += fmt::format("{}{}={}", parameters.empty() ? "" : " ", name,
                                      value.isNumber() ? fmt::format("{}", value.asNumber()) : value.asString());
        return parameters;
    }
};

inline bool Has(const std::string& text, const std::string& part) {
    return text.find(part) != std::string::npos;
}
using Names = std::vector<std::string>;
