#include "game/flow/GameInstanceSetupFactory.h"

#include "engine/app/Application.h"
#include "game_data/games/GameInstanceSavers.h"
#include "localization/languages/Codes.h"
#include "shell/config/ConfigExtensions.h"

namespace quillora::game {

namespace {

using Params = shell::ExtendedParams;

constexpr int MinHandSize = 4, UsualHandSize = 5, MaxHandSize = 6;

std::shared_ptr<BaseGameInstanceSaver> CreateGameInstanceSaver(GameMode gameMode) {
    switch (gameMode) {
        case GameMode::Default:
            return std::make_shared<DefaultGameInstanceSaver>();
        case GameMode::DailyChallenge:
            return std::make_shared<DailyChallengeInstanceSaver>();
        case GameMode::EventsCore:
        case GameMode::Postcard:
        case GameMode::EventPreparation:
        case GameMode::BookStory:
            return std::make_shared<EventsCoreInstanceSaver>();
        case GameMode::Multiplayer:
            return std::make_shared<MultiplayerInstanceSaver>();
        default:
            throw std::out_of_range(fmt::format("gameMode: {}", static_cast<int>(gameMode)));
    }
}

/// Tells apart the analytics ids of the modes, which each count from 1.
std::string GetGMovePrefix(GameMode gameMode) {
    switch (gameMode) {
        case GameMode::Postcard:
            return "pc_";
        case GameMode::EventPreparation:
            return "pfh_";
        case GameMode::BookStory:
            return "sb_";
        case GameMode::Multiplayer:
            return "pwf_";
        default:
            return "";
    }
}

bool IsListed(const std::string& list, std::string_view delimiters, const std::string& wanted) {
    return !wanted.empty() && std::ranges::any_of(localization::Split(list, delimiters), [&](const auto& piece) {
        return localization::Trim(piece) == wanted;
    });
}

}  // namespace

GameInstanceSetupFactory::GameInstanceSetupFactory()
    : _saveDataManager(core::ProjectContext::GetInstance<SaveDataManager>()),
      _userProfileManager(core::ProjectContext::GetInstance<UserProfileManager>()),
      _config(core::ProjectContext::GetInstance<platform::IConfigController>()) {}

std::shared_ptr<GameInstance> GameInstanceSetupFactory::Create(GameMode gameMode, std::string gameTitle,
                                                               const BotConfig& botConfig,
                                                               std::shared_ptr<const BalanceConfig> balanceConfig,
                                                               std::shared_ptr<const LevelConfig> levelConfig,
                                                               std::shared_ptr<const IGameInstanceEntryData> entryData,
                                                               std::string roomId, std::string sessionId) const {
    const auto read = [this](const char* key, int defaultValue) { return _config->GetConfigValue(key, defaultValue); };
    const auto game = std::make_shared<GameInstance>(GameInstanceSetup{
        .GameMode = gameMode,
        .Style = GetStyle(gameMode),
        .GameTitle = std::move(gameTitle),
        .LevelConfig = levelConfig,
        .BalanceConfig = std::move(balanceConfig),
        .EntryData = entryData,
        .InstanceSaver = CreateGameInstanceSaver(gameMode),
        .FirstMovePlayer = GetFirstMovePlayer(*entryData),
        .BotConfig = botConfig,
        .GsInterEnabled = IsGsInterEnabled(),
        .NewSwapModeEnabled = read(Params::NewSwapModeEnabled, Params::NewSwapModeEnabledDefaultValue) == 1,
        .SwapSmartEnabled = read(Params::SwapSmartEnabled, Params::SwapSmartEnabledDefaultValue) == 1,
        .DeckBonusEnabled = read(Params::DeckBonusEnabled, Params::DeckBonusEnabledDefaultValue) == 1,
        .ReactionStyle = read(Params::ReactionStyle, Params::ReactionStyleDefaultValue),
        .ReactionReloadTime = read(Params::ReactionReloadTime, Params::ReactionReloadTimeDefaultValue),
        .UserMoveTrackingEnabled = IsMoveTrackingEnabled(gameMode, *levelConfig),
        .LetterHandSize = GetLetterHandSize(gameMode, *entryData),
        .PlayerRefillLettersProviderType = GetRefillProviderType(*levelConfig),
        .Locale = _userProfileManager->Locale(),
        .RoomId = std::move(roomId),
        .SessionId = std::move(sessionId)});
    game->Setup.InstanceSaver->Init(*game);
    return game;
}

GameWindowStyle GameInstanceSetupFactory::GetStyle(GameMode gameMode) const {
    if (gameMode == GameMode::Multiplayer) return GameWindowStyle::Default;
    switch (_config->GetConfigValue(Params::GameScreenStyle, Params::GameScreenStyleDefaultValue)) {
        case 1:
            return GameWindowStyle::ClassicBlue;
        case 2:
            return GameWindowStyle::Blue;
        case 3:
            return GameWindowStyle::Sand;
        default:
            return GameWindowStyle::Default;
    }
}

PlayerType GameInstanceSetupFactory::GetFirstMovePlayer(const IGameInstanceEntryData& entryData) const {
    if (entryData.HasEntryData) return GetOpposite(entryData.LastMovePlayer);
    if (!_saveDataManager->TutorialProgress.IsTutorialCompleted()) return PlayerType::Opponent;
    return engine::app().random().below(2) == 0 ? PlayerType::User : PlayerType::Opponent;
}

bool GameInstanceSetupFactory::IsGsInterEnabled() const {
    return _saveDataManager->TutorialProgress.IsTutorialCompleted() &&
           _config->GetConfigValue(Params::GsInterEnable, Params::GsInterEnableDefaultValue) > 0 &&
           _saveDataManager->ContentProgress.GetCompletedLevelsCount() >=
               _config->GetConfigValue(Params::GsInterMinSolved, Params::GsInterMinSolvedDefaultValue);
}

bool GameInstanceSetupFactory::IsMoveTrackingEnabled(GameMode gameMode, const LevelConfig& level) const {
    return IsListed(
               _config->GetConfigValue(Params::EventGMoveEnabledForLvl, Params::EventGMoveEnabledForLvlDefaultValue),
               ",", GetGMovePrefix(gameMode) + level.AnalyticsId) ||
           IsListed(_config->GetConfigValue(Params::EventGMoveLevels, Params::EventGMoveLevelsDefaultValue), ", ",
                    level.LevelName()) ||
           IsListed(_config->GetConfigValue(Params::EventGMoveGameModes, Params::EventGMoveGameModesDefaultValue), ", ",
                    std::to_string(static_cast<int>(gameMode)));
}

LettersProviderType GameInstanceSetupFactory::GetRefillProviderType(const LevelConfig& level) const {
    using enum LettersProviderType;
    const bool isTutorial = level.LevelId() == ContentProgressDataManager::TutorialLevelId;
    for (const auto type : {Default, SmartSwap, PseudorandomRefillEasy, PseudorandomRefillHard})
        if (shell::IsPseudorandomEnabled(*_config, type))
            return type == PseudorandomRefillHard && isTutorial ? Default : type;
    return Default;
}

int GameInstanceSetupFactory::GetLetterHandSize(GameMode gameMode, const IGameInstanceEntryData& entryData) const {
    if (gameMode == GameMode::Multiplayer) return UsualHandSize;
    const int size = entryData.HasEntryData
                         ? static_cast<int>(entryData.UserHand.size())
                         : _config->GetConfigValue(Params::LetterHandSize, Params::LetterHandSizeDefaultValue);
    if (size >= MinHandSize && size <= MaxHandSize) return size;
    SendGameHandledException({"GameInstanceSetupFactory", GameHandledExceptionReason::logic_error, "user_hand",
                              fmt::format("Invalid hand size for user: {}. hasSavedData={}", size,
                                          entryData.HasEntryData ? "True" : "False")});
    return UsualHandSize;
}

}  // namespace quillora::game
