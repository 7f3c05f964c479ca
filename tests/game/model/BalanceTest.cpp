/*
 * Exercises the choice of a balance configuration: a remote id announces a version, and the
 * provider fetches its bytes, checks them and takes them over if they are sound and newer than the
 * current ones. RemoteConfig and Resources take the place of the platform's services; the first
 * raises the update event, the second keeps the callbacks so that a test can answer late, wrongly
 * or in another order. What went wrong is read back from the journal. The remaining tests look at
 * the rules for valid numbers and at the shape of a report.
 */
#include <fstream>

#include "TestGame.h"
#include "engine/platform/Files.h"
#include "game/model/analytics/GameHandledException.h"
#include "game/model/config/BalanceConfigProvider.h"
#include "platform/standin/Journal.h"

using namespace quillora;
using namespace quillora::game;
using platform::standin::Journal;
namespace fs = std::filesystem;

namespace {

Bytes BytesOf(const BalanceConfig& config) {
    return storage::GeneratedContainer<BalanceConfig>::SerializeContainer(config);
}

/// A configuration whose tutorial waits that long.
Bytes Waiting(float seconds) {
    auto config = BalanceConfig::CreateDefault();
    config.HintButtonTutorialInactivitySecondsRequired = seconds;
    return BytesOf(config);
}

// Knows a single key, config_id, and counts as loaded once an id has been set.
struct RemoteConfig : engine::Tracked, platform::IConfigController {
    engine::Event<>& ConfigUpdated() override { return updated; }
    bool IsConfigLoaded() const override { return !id.empty(); }
    std::string GetParamDictionaryJson() const override { return {}; }
    bool Read(const std::string& key, const Reader& reader) const override {
        if (key != "config_id") return false;
        reader(id);
        return true;
    }
    bool IsInitialized() const override { return true; }
    engine::Event<core::IVInitialize&>& Initialized() override { return initialized; }
    void Initialize() override {}

    void Set(std::string configId) {
        // The id is stored before the event is raised, so a listener that reads it during the
        // event gets the new one.
        id = std::move(configId);
        updated.raise();
    }
    std::string id;
    engine::Event<> updated;
    engine::Event<core::IVInitialize&> initialized;
    REFLECT(RemoteConfig, (engine::Tracked, platform::IConfigController))
};

// Answers nothing by itself: a test calls the stored callbacks, first for bytes and second for a
// failure, in whatever order it needs.
struct Resources : engine::Tracked, IResourcesProvider {
    bool IsResourceCached(const std::string& id) const override { return cached.contains(id); }
    void GetResourceAsBytesArray(const std::string& id, std::function<void(const Bytes&)> onSuccess,
                                 std::function<void()> onFailed) override {
        // A second request for the same id replaces the callbacks of the first.
        asked[id] = {std::move(onSuccess), std::move(onFailed)};
    }
    void InvalidateResource(const std::string& id) override { cached.erase(id); }
    std::set<std::string> cached;
    std::map<std::string, std::pair<std::function<void(const Bytes&)>, std::function<void()>>> asked;
    REFLECT(Resources, (engine::Tracked, IResourcesProvider))
};

class BalanceTest : public test::GameTest {
protected:
    BalanceTest() {
        core::ProjectContext::GetGlobalContext().RegisterContext(_context);
        // The bindings have to stand before Initialize runs, since the provider gets its services
        // through the context.
        _context.BindWithImplementation<platform::IConfigController>(_config);
        _context.BindWithImplementation<IResourcesProvider>(_resources);
        _context.Bind(_balance);
        _context.Initialize();
    }
    ~BalanceTest() override { core::ProjectContext::GetGlobalContext().UnregisterContext(_context); }

    std::string Current() const {
        return fmt::format("{} {}", _balance->BalanceConfig()->ConfigId, _balance->BalanceVersion());
    }
    /// What was reported since the last call.
    std::string Reports() {
        std::string reports;
        const auto events = Journal::Events("game_handled_exception");
        // _seen survives between calls, so an event is returned once, and a call also shows that
        // nothing unexpected came before it.
        for (; _seen < events.size(); ++_seen)
            reports += events[_seen].at("reason").asString() + " " + events[_seen].at("object").asString() + "; ";
        return reports;
    }

    const fs::path _folder = _app.persistentFolder() / "BalanceConfigs";
    std::shared_ptr<RemoteConfig> _config = std::make_shared<RemoteConfig>();
    std::shared_ptr<Resources> _resources = std::make_shared<Resources>();
    std::shared_ptr<BalanceConfigProvider> _balance = std::make_shared<BalanceConfigProvider>(nullptr);
    core::ContextBase _context;
    std::size_t _seen = 0;
};

TEST_F(BalanceTest, NewerConfigurationsReplaceOlderOnes) {
    EXPECT_EQ(Current(), "config_default 2");
    // None of these counts as newer: the first four don't end in a small _v followed by digits
    // alone, and version 1 is below the default's 2.
    for (const std::string id : {"balance", "balance_V5", "balance_v", "balance_v3b", "balance_v1"}) _config->Set(id);
    EXPECT_TRUE(_resources->asked.empty());

    _config->Set("balance_v3");
    _config->Set("balance_v4");
    _resources->asked["balance_v4"].first(Waiting(4));
    EXPECT_EQ(Current(), "balance_v4 4");
    _resources->asked["balance_v3"].first(Waiting(3));  // late, and for the id it was asked for
    EXPECT_EQ(Current(), "balance_v4 4");
    // The late version 3 isn't kept either, whereas the replaced default can still be had by its
    // id.
    EXPECT_EQ(_balance->GetBalanceConfig("balance_v3"), nullptr);
    EXPECT_EQ(_balance->GetBalanceConfig("balance_v4")->HintButtonTutorialInactivitySecondsRequired, 4);
    EXPECT_EQ(_balance->GetBalanceConfig("config_default")->HintButtonTutorialInactivitySecondsRequired, 20);

    _resources->asked.clear();
    _resources->cached = {"balance_v4", "balance_v5"};
    // Version 4 is current already, so its id leads to no request.
    _config->Set("balance_v4");
    EXPECT_TRUE(_resources->asked.empty());
    // A damaged local copy doesn't block the version: it is reported as parse_error and the id is
    // requested again, which is why asked has an entry after the clear.
    std::ofstream(_folder / "balance_v5") << "noise";
    _config->Set("balance_v5");
    _resources->asked.at("balance_v5").first(Waiting(5));
    EXPECT_EQ(Current(), "balance_v5 5");

    _balance->CleanupOldConfigs();
    EXPECT_EQ(std::distance(fs::directory_iterator(_folder), {}), 1);
    // This is the first call of Reports here, so the ignored ids and the late version 3 left no
    // report either.
    EXPECT_EQ(Reports(), "parse_error balance_v5; ");
}

TEST_F(BalanceTest, BadAnswersAreReportedAndChangeNothing) {
    auto invalid = BalanceConfig::CreateDefault();
    invalid.HintButtonTutorialInactivitySecondsRequired = -1;
    _config->Set("a_v3");
    _resources->cached = {"a_v3"};
    // The same request is answered three times: with bytes that don't parse, with a configuration
    // that breaks a rule and with a failed download. Each leaves its own reason and the default
    // stays current.
    _resources->asked["a_v3"].first(Bytes(50));
    // Unreadable bytes are also thrown out of the cache, so that they aren't served again.
    EXPECT_FALSE(_resources->IsResourceCached("a_v3"));
    _resources->asked["a_v3"].first(BytesOf(invalid));
    _resources->asked["a_v3"].second();
    EXPECT_EQ(Reports(), "parse_error a_v3; invalid_value a_v3; download_error a_v3; ");

    // A sound version 9, one level above the folder: if the id were used as a path unchecked, it
    // would be loaded and win over version 2.
    engine::replaceFile(_app.persistentFolder() / "secret_v9", Waiting(9));
    for (const std::string id : {"../secret_v9", "..", "a/b_v9", ""}) {
        _config->Set(id);
        EXPECT_EQ(_balance->GetBalanceConfig(id), nullptr) << id;
    }
    EXPECT_EQ(_resources->asked.size(), 1u);
    // Each bad id is reported once although both Set and GetBalanceConfig met it, and the empty
    // one isn't reported at all.
    EXPECT_EQ(Reports(), "invalid_value ../secret_v9; invalid_value ..; invalid_value a/b_v9; ");
    EXPECT_EQ(Current(), "config_default 2");
}

TEST(BalanceConfigTest, OnlySoundNumbersAreValid) {
    // Each entry breaks one thing in an otherwise sound default: a missing part, a number out of
    // range, or a list of bots that is too short or in the wrong order.
    const std::vector<std::function<void(BalanceConfig&)>> faults{
        [](auto& config) { config.BotsConfig.reset(); },
        [](auto& config) { config.RulesConfig.reset(); },
        [](auto& config) { config.HintButtonTutorialInactivitySecondsRequired = -0.1f; },
        [](auto& config) { config.BotsConfig->DifficultyAdjustment.reset(); },
        [](auto& config) { config.BotsConfig->DifficultyAdjustment->WinRateIncreaseThreshold = 1.5f; },
        [](auto& config) { config.BotsConfig->DefaultBotsConfigs.pop_back(); },
        [](auto& config) {
            std::swap(config.BotsConfig->DefaultBotsConfigs[0], config.BotsConfig->DefaultBotsConfigs[1]);
        },
        [](auto& config) { config.BotsConfig->DefaultBotsConfigs[2].BestScorePercentMax = 101; },
        [](auto& config) { config.BotsConfig->DefaultBotsConfigs[2].BestScorePercentMin = 81; },
    };
    auto config = BalanceConfig::CreateDefault();
    EXPECT_TRUE(config.IsValid());
    // Pins the serialized size, so a field that is added or dropped shows up here.
    EXPECT_EQ(BytesOf(config).size(), 98u);
    EXPECT_EQ(config.BotsConfig->GetBotConfig(BotType::Custom).Difficulty, BotType::Easy);
    for (const auto& spoil : faults) {
        // Built anew for each fault, so that they don't add up.
        config = BalanceConfig::CreateDefault();
        spoil(config);
        // spoil is a reference into the vector, so the difference of the pointers is the index of
        // the fault; with a copy it would mean nothing.
        EXPECT_FALSE(config.IsValid()) << &spoil - faults.data();
    }
}

TEST_F(BalanceTest, SurvivedFailuresAreReportedInShort) {
    // Without contents nothing is sent: event 0 below is already the one from Saver.
    SendGameHandledException({});
    EXPECT_EQ(GetExceptionSummary(platform::NimboInitializationException("early"), 99), "NimboInitialization | early");
    // The prefix takes 8 bytes and 119 x fill up to 127; the last letter needs two bytes in UTF-8
    // and would end at 129. The message stops at 127, so that letter is dropped whole instead of
    // being cut in half.
    const std::out_of_range error(std::string(127 - std::string("Index | ").size(), 'x') + "ä");
    SendGameHandledException({"Saver", GameHandledExceptionReason::write_exception, error});
    const auto event = Journal::Events("game_handled_exception").at(0);
    EXPECT_EQ(event.at("module").asString() + event.at("source").asString() + event.at("reason").asString(),
              "gameSaverwrite_exception");
    // An object that wasn't given leaves out the key instead of writing an empty one.
    EXPECT_EQ(event.find("object"), nullptr);
    EXPECT_EQ(event.at("message").asString().size(), 127u);
}

}  // namespace
