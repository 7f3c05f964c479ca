#pragma once

#include "core/di/ProjectContext.h"
#include "game/model/GameInstance.h"
#include "game_data/saves/SaveDataManager.h"

namespace quillora::game {

/// What a saver tells the daily challenge.
class IDailyChallengeAppState {
public:
    virtual ~IDailyChallengeAppState() = default;
    /// Of the challenge that is being played.
    virtual core::DateTime CurrentDate() const = 0;
    /// From 0 to 1.
    virtual void OnLevelProgressChanged(core::DateTime date, float progress) = 0;

    REFLECT(IDailyChallengeAppState, ())
};

/// What a saver tells the live events.
class IEventLevelProgress {
public:
    virtual ~IEventLevelProgress() = default;
    /// Whose level is being played.
    virtual EventKey CurrentEvent() const = 0;
    virtual void ChangeProgressForCurrentEventLevel(const GameInstance& game) = 0;

    REFLECT(IEventLevelProgress, ())
};

/// Writes down one running game, after whatever changes it. Each mode has its own saver.
class BaseGameInstanceSaver {
public:
    BaseGameInstanceSaver() : _saveDataManager(core::ProjectContext::GetInstance<game::SaveDataManager>()) {}
    virtual ~BaseGameInstanceSaver() = default;

    /// Once, when the game has been made.
    virtual void Init(game::GameInstance& game) { _game = engine::Ref(&game); }
    /// The game with all that it has changed of the player's progress. Waits until the files are written.
    void Save();

    /// What is written; none once the game has ended and been removed.
    virtual game::GameInstanceData* GameInstanceData() = 0;
    GameInstanceAnalyticsData* AnalyticsData();
    /// UTC; the first moment there is before the first save.
    core::DateTime LastSaveTime() const { return _lastSaveTime; }
    game::GameInstance& GameInstance() const { return *_game; }
    game::SaveDataManager& SaveDataManager() const { return *_saveDataManager; }
    std::vector<GridPosition> GetOpenedPositions() const;

protected:
    /// At the end of each save.
    virtual void SaveInternal() {}
    const kelda::vexa::VexaLevel& Level() const { return _game->LevelConfig().VexaData; }

private:
    void SaveGameInstance();
    void SaveUserProgress();

    const engine::Ref<game::SaveDataManager> _saveDataManager;
    engine::Ref<game::GameInstance> _game;
    core::DateTime _lastSaveTime;
};

class DefaultGameInstanceSaver : public BaseGameInstanceSaver {
public:
    game::GameInstanceData* GameInstanceData() override { return &SaveDataManager().GamesInProgress.Default.Data(); }
};

class DailyChallengeInstanceSaver : public BaseGameInstanceSaver {
public:
    void Init(game::GameInstance& game) override;
    game::GameInstanceData* GameInstanceData() override;
    /// A full grid counts for nothing when the match is lost.
    float ProgressForDC() const;

protected:
    void SaveInternal() override;

private:
    IDailyChallengeAppState& AppState();

    engine::Ref<IDailyChallengeAppState> _appState;
};

/// Of all modes of the live events.
class EventsCoreInstanceSaver : public BaseGameInstanceSaver {
public:
    void Init(game::GameInstance& game) override;
    game::GameInstanceData* GameInstanceData() override {
        return SaveDataManager().GamesInProgress.EventsCore.Get(Level(), _event);
    }

protected:
    void SaveInternal() override { _events->ChangeProgressForCurrentEventLevel(GameInstance()); }

private:
    engine::Ref<IEventLevelProgress> _events;
    EventKey _event;
};

class MultiplayerInstanceSaver : public BaseGameInstanceSaver {
public:
    void Init(game::GameInstance& game) override;
    game::GameInstanceData* GameInstanceData() override {
        return SaveDataManager().GamesInProgress.Multiplayer.Get(Level(), RoomId());
    }

private:
    const std::string& RoomId() const { return GameInstance().Setup.RoomId; }
};

/// Keeps the game out of the file.
class DebugInstanceSaver : public BaseGameInstanceSaver {
public:
    game::GameInstanceData* GameInstanceData() override { return &_data; }

private:
    game::GameInstanceData _data;
};

}  // namespace quillora::game
