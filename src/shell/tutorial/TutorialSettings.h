#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"
#include "game/model/scoring/MoveResult.h"

namespace quillora::shell {

/// A word that the first game teaches.
class WordTutorialSettings {
public:
    /// Its clue's cell, then those of its letters.
    std::vector<game::GridPosition> HighlightedWord() const;
    game::GridPosition TooltipPosition() const { return HighlightedWord().at(_tooltipPositionIndex); }
    /// The gap that the player fills.
    game::GridPosition TargetLetterPosition() const { return HighlightedWord().at(_targetLetterInWordIndex); }

private:
    int _tooltipPositionIndex = 0, _targetLetterInWordIndex = 0;
    std::vector<engine::Vec2i> _highlightedWord;

    REFLECT(WordTutorialSettings, (), _tooltipPositionIndex, _targetLetterInWordIndex, _highlightedWord)
};

struct TutorialStepHand {
    std::vector<int> Steps;
    std::vector<std::string> Letters;

    bool HasStep(int step) const { return std::ranges::count(Steps, step) > 0; }

    REFLECT(TutorialStepHand, (), Steps, Letters)
};

class TutorialHandSettings {
public:
    std::optional<std::u16string> TryGetStepLetters(int step) const;

private:
    std::vector<TutorialStepHand> _stepHands;

    REFLECT(TutorialHandSettings, (), _stepHands)
};

struct TutorialBotMove {
    std::string Letter;
    int LetterIndexInHand = 0;
    engine::Vec2i GridPosition;

    game::LetterMove ToLetterMove() const;

    REFLECT(TutorialBotMove, (), Letter, LetterIndexInHand, GridPosition)
};

struct TutorialBotStepMoveSettings {
    int Step = 0;
    std::vector<TutorialBotMove> Moves;

    REFLECT(TutorialBotStepMoveSettings, (), Step, Moves)
};

class TutorialBotMoveSettings {
public:
    const TutorialBotStepMoveSettings* TryGetStepMove(int step) const;

private:
    std::vector<TutorialBotStepMoveSettings> _stepMoves;

    REFLECT(TutorialBotMoveSettings, (), _stepMoves)
};

/// The script of the first game. Every move of either player is one step.
class TutorialSettings : public engine::Settings {
public:
    WordTutorialSettings FirstWordTutorialSettings, SecondWordTutorialSettings;
    TutorialHandSettings PlayerTutorialHandSettings, OpponentTutorialHandSettings;
    TutorialBotMoveSettings BotTutorialMoveSettings;

    REFLECT(TutorialSettings, (engine::Settings), FirstWordTutorialSettings, SecondWordTutorialSettings,
            PlayerTutorialHandSettings, OpponentTutorialHandSettings, BotTutorialMoveSettings)
};

struct TutorialSettingsForLocale {
    std::string Locale;
    engine::Ref<shell::TutorialSettings> TutorialSettings;

    REFLECT(TutorialSettingsForLocale, (), Locale, TutorialSettings)
};

/// Another first level for the players of one A/B group.
struct TutorialAbTest {
    std::string GroupName;
    std::uint32_t TutorialLevelVersion = 0;
    engine::Ref<shell::TutorialSettings> TutorialSettings;  ///< none: the default script fits it too

    REFLECT(TutorialAbTest, (), GroupName, TutorialLevelVersion, TutorialSettings)
};

/// Which first level the players of one locale get, and its script.
class TutorialLevelSettings : public engine::Settings {
public:
    std::uint32_t DefaultTutorialLevelVersion = 0;
    engine::Ref<shell::TutorialSettings> TutorialSettings;
    std::vector<TutorialAbTest> TutorialTests;  ///< the first that fits counts

    std::uint32_t GetTutorialLevelVersion(std::span<const std::string> groupNames) const;
    engine::Ref<shell::TutorialSettings> GetTutorialLevelSettings(std::uint32_t version) const;

    REFLECT(TutorialLevelSettings, (engine::Settings), DefaultTutorialLevelVersion, TutorialSettings, TutorialTests)
};

}  // namespace quillora::shell
