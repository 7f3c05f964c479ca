/*
 * Gives the game named calls for its sounds and passes them on to the static PlaybackController,
 * which also holds the reasons for silence. Nothing is stored here, so the mute state is the one
 * that all users of PlaybackController share. Sounds go by an enum value or, for the rising word
 * sounds, by a name put together at run time.
 */
#pragma once

#include <algorithm>

#include "core/di/Initialize.h"
#include "core/log/Tag.h"
#include "sound/PlaybackController.h"

namespace quillora::shell {

/// Their clips are listed in "assets/sound/project.json".
enum class SoundType {
    ButtonClick,
    ButtonPlay,
    ButtonSwitch,
    Win,
    Lose,
    LetterPlacement,
    LetterSuccess,
    LetterNegative,
    WordSuccess,
    BotPlacement,
    CheckerMove,
    LevelComplete,
    DeckBonus
};
// Reflection needs each value listed here too; keep the list in step with the enum.
ENUM_NAMES(SoundType, ButtonClick, ButtonPlay, ButtonSwitch, Win, Lose, LetterPlacement, LetterSuccess, LetterNegative,
           WordSuccess, BotPlacement, CheckerMove, LevelComplete, DeckBonus)

enum class MuteReasonType { NotAvailable, DisabledInSettings, ShowingAds };
ENUM_NAMES(MuteReasonType, NotAvailable, DisabledInSettings, ShowingAds)

/// The game's sounds. They are mute as long as there is a reason.
class SoundManager : public core::VInitializeBase {
public:
    static inline const log::Tag Tag{"[SoundManager]"};

    /// With the player's setting.
    void Init(bool isSound) {
        // Only ever adds the reason. Passing true doesn't take away one that was added before;
        // that needs RemoveSoundMuteReason.
        if (!isSound) AddSoundMuteReason(MuteReasonType::DisabledInSettings);
    }
    void AddSoundMuteReason(MuteReasonType reason) {
        // A reason is known to the playback side by its enum name, so adding and removing must use
        // the same value to meet. Taking one reason away leaves the others in force: a sound
        // setting that is off still counts after ShowingAds is removed.
        sound::PlaybackController::AddSoundMuteReason(std::string(engine::enumName(reason)));
    }
    void RemoveSoundMuteReason(MuteReasonType reason) {
        sound::PlaybackController::RemoveSoundMuteReason(std::string(engine::enumName(reason)));
    }
    bool SoundMute() const { return sound::PlaybackController::SoundMute(); }

    void PlaySound(const sound::PlaybackController::Id& id) { sound::PlaybackController::PlaySound(id); }
    void PlayButtonClick() { PlaySound(SoundType::ButtonClick); }
    void PlayButtonPlay() { PlaySound(SoundType::ButtonPlay); }
    void PlayButtonSwitch() { PlaySound(SoundType::ButtonSwitch); }
    void PlayWin() { PlaySound(SoundType::Win); }
    void PlayLose() { PlaySound(SoundType::Lose); }
    void PlayLetterPlacement() { PlaySound(SoundType::LetterPlacement); }
    void PlayLetterSuccess() { PlaySound(SoundType::LetterSuccess); }
    void PlayLetterNegative() { PlaySound(SoundType::LetterNegative); }
    /// Higher with each word that the same turn has completed before, up to the fourth.
    void PlayWordSuccess(std::size_t wordsBefore = 0) {
        if (wordsBefore == 0) return PlaySound(SoundType::WordSuccess);
        // The name's number is one more than the words before, limited to 4: 1 gives
        // "WordSuccess2", 3 gives "WordSuccess4", and 7 gives "WordSuccess4" again. The first word
        // has no number, which is why 0 is handled above.
        PlaySound("WordSuccess" + std::to_string(std::min<std::size_t>(wordsBefore, 3) + 1));
    }
    void PlayBotPlacement() { PlaySound(SoundType::BotPlacement); }
    void PlayCheckerMove() { PlaySound(SoundType::CheckerMove); }
    void PlayLevelComplete() { PlaySound(SoundType::LevelComplete); }
    void StopAllSounds() { sound::PlaybackController::StopAllSounds(); }

protected:
    // There is nothing to wait for, so it is ready at once.
    void OnInitialize() override { SetInitialized(); }

private:
    REFLECT(SoundManager, (core::VInitializeBase))
};

}  // namespace quillora::shell
