/*
 * Holds key and default pairs for `ConfigController`, whose templates take the type to read from
 * the default. Changing a default from int to bool or float therefore changes how the value is
 * read, not only its fallback.
 */
#pragma once

namespace quillora::shell {

/// The game's keys in the remote configuration, each with the value that holds when it is missing. What they mean is
/// told in "assets/device/remote_config.jsonc".
struct ExtendedParams {
    // The quoted text is what gets looked up. A constant can be renamed within the code alone, but
    // a changed string no longer matches the entry in the configuration.
    static constexpr char GsInterEnable[] = "gsinter_enable";
    static constexpr int GsInterEnableDefaultValue = 1;
    static constexpr char GsInterDelay[] = "gsinter_delay";
    static constexpr int GsInterDelayDefaultValue = 200;
    static constexpr char GsInterMinSolved[] = "gsinter_min_solved";
    static constexpr int GsInterMinSolvedDefaultValue = 0;
    static constexpr char GsInterTriggerMax[] = "gsinter_trigger_max";
    static constexpr int GsInterTriggerMaxDefaultValue = 0;
    static constexpr char MainMenuTimeout[] = "main_menu_timeout";
    static constexpr int MainMenuTimeoutDefaultValue = 900;
    static constexpr char InterstitialStartLevel[] = "interstitial_startlevel";
    static constexpr int InterstitialStartLevelDefaultValue = 2;
    static constexpr char BalanceConfigId[] = "config_id";
    static constexpr char BalanceConfigIdDefaultValue[] = "";
    static constexpr char NewSwapModeEnabled[] = "new_swap_enabled";
    static constexpr int NewSwapModeEnabledDefaultValue = 0;
    static constexpr char SwapSmartEnabled[] = "swap_smart_enabled";
    static constexpr int SwapSmartEnabledDefaultValue = 0;
    static constexpr char DeckBonusEnabled[] = "deckbonus_enabled";
    static constexpr int DeckBonusEnabledDefaultValue = 1;
    // The key says "type" where the constant says style, so search for the quoted text when
    // looking for the entry.
    static constexpr char ReactionStyle[] = "reaction_type";
    static constexpr int ReactionStyleDefaultValue = 0;
    static constexpr char ReactionReloadTime[] = "reaction_reload_time";
    static constexpr int ReactionReloadTimeDefaultValue = 0;
    static constexpr char EventGMoveEnabledForLvl[] = "event_g_move_enabled_for_lvl";
    static constexpr char EventGMoveEnabledForLvlDefaultValue[] = "";
    static constexpr char EventGMoveLevels[] = "g_move_levels";
    static constexpr char EventGMoveLevelsDefaultValue[] = "";
    static constexpr char EventGMoveGameModes[] = "g_move_game_modes";
    static constexpr char EventGMoveGameModesDefaultValue[] = "";
    static constexpr char ZoomEnabled[] = "zoom_enabled";
    static constexpr int ZoomEnabledDefaultValue = 0;
    static constexpr char PseudorandomRefillEasyEnabled[] = "pseudorandom_refill_enabled";
    // A real bool, unlike the int switches around it. `IsPseudorandomEnabled` also demands a
    // letters count above 0, so this switch does nothing by itself.
    static constexpr bool PseudorandomRefillEasyEnabledDefaultValue = false;
    static constexpr char PseudorandomRefillEasyLettersCount[] = "pseudorandom_refill_letters_count";
    static constexpr int PseudorandomRefillEasyLettersCountDefaultValue = 0;
    static constexpr char PlayButtonTitleMode[] = "playbutton_title_mode";
    // `IsPlaybuttonTitleEnabled` accepts 1 and 2; another number, such as 3, counts as no title.
    static constexpr int PlayButtonTitleModeDefaultValue = 0;
    // Here too the key differs from the constant: it begins with "pwf", as the friend link's does,
    // while the update interval's begins with "multiplayer".
    static constexpr char MultiplayerEnabled[] = "pwf_enabled";
    static constexpr int MultiplayerEnabledDefaultValue = 0;
    static constexpr char DynamicOffsetEnabled[] = "dynamic_offset_enabled";
    static constexpr int DynamicOffsetEnabledDefaultValue = 0;
    static constexpr char DynamicOffset[] = "dynamic_offset";
    static constexpr int DynamicOffsetDefaultValue = 100;
    static constexpr char EventsCoreAnyLevelsModeEnabled[] = "events_any_levels_mode_enabled";
    static constexpr char EventsCoreAnyLevelsModeEnabledDefaultValue[] = "";
    static constexpr char TileHighlightEnabled[] = "tile_highlight_enabled";
    static constexpr int TileHighlightEnabledDefaultValue = 0;
    static constexpr char LetterHandSize[] = "letter_hand_size";
    static constexpr int LetterHandSizeDefaultValue = 5;
    static constexpr char MultiplayerStateUpdateInterval[] = "multiplayer_update_interval";
    // `GetMultiplayerUpdateInterval` returns this without checking it against the two limits
    // below, so keep it between them when changing any of the three.
    static constexpr float MultiplayerStateUpdateIntervalDefaultValue = 30;
    static constexpr float MultiplayerStateUpdateIntervalDefaultMinValue = 2;
    static constexpr float MultiplayerStateUpdateIntervalDefaultMaxValue = 900;
    // No default stands beside this key, so a reader has to bring its own or use
    // `TryGetOverrideConfigValue`.
    static constexpr char MultiplayerIosFriendLink[] = "pwf_ios_friend_link";
    // One string carries the months of all locales, and `GetDailyChallengeStartDates` splits it.
    // The month must be written as "yyyy-MM", or its entry is dropped.
    static constexpr char DailyChallengeStartDate[] = "dc_start_date";
    static constexpr char DailyChallengeStartDateDefaultValue[] = "";
    static constexpr char GameScreenStyle[] = "gsui2_style";
    static constexpr int GameScreenStyleDefaultValue = 0;
};

}  // namespace quillora::shell
