/*
 * Checks which reaction a move earns and how reactions look once shown. The rules tests put
 * invented moves through one game and one set of rules per test, so what an earlier move left
 * behind counts for the next. The view tests open screens on a 360 by 640 display, step time
 * forward and read the active labels back, taking the reactions to show from the settings asset.
 */
#include "game/model/TestGame.h"
#include "localization/Languages.h"
#include "screens/session/animations/EmojiAnimations.h"
#include "screens/session/reactions/ReactionRules.h"
#include "screens/session/reactions/ReactionType3View.h"

namespace quillora::session {
namespace {

using board::ReactionType;
using game::PlayerType;

class ReactionRulesTest : public game::test::GameTest {
protected:
    // The defaults describe a move that overtakes: 10 points before, 15 after, with the opponent
    // at 12. A case names only what differs. After = 12 makes a tie and Before = 12 a start from
    // level, and neither counts as taking the lead.
    struct Move {
        std::vector<game::WordScore> Words;
        int Run = 1;
        bool IsReloaded = true, IsBoardFull = false;
        int Before = 10, After = 15, Opponent = 12;
    };
    static game::WordScore Word(std::u16string text, int score = 3) { return {{std::move(text)}, score}; }

    ReactionType Earned(const Move& move) {
        // There is one result more than there are words, so the rules also meet a result that
        // holds none. The words go by turns into slot 0 and slot 1 of their results, so a combo of
        // three is found only if both slots are counted.
        std::vector<game::MoveResult> results(move.Words.size() + 1);
        for (std::size_t i = 0; i < move.Words.size(); ++i) results[i].Words[i % 2] = move.Words[i];
        game.NumberOfStepsWithoutMistakes = move.Run;
        game.SetScore(PlayerType::User, move.Before);
        game.AddScore(PlayerType::User, move.After - move.Before);
        game.SetScore(PlayerType::Opponent, move.Opponent);
        board::ReactionData reaction;
        rules.NoteMove(game);
        rules.Choose(results, {game, move.IsBoardFull, move.IsReloaded}, reaction);
        return reaction.Type();
    }

    game::GameInstance game{game::test::Setup({u"#####", u"#WORD", u"#EARS"})};
    ReactionRules rules;
};

TEST_F(ReactionRulesTest, TheMostNotableThingAboutAMoveIsChosen) {
    const auto words = [](std::size_t count) { return std::vector(count, Word(u"WE")); };
    // Where several things apply, the expected type shows which goes first: a combo of four before
    // a run of 3, and the lead taken on a full board before the longest word. Three words of which
    // one scores 0 are no combo, and without IsReloaded a combo gives way to the longest word.
    const std::pair<Move, ReactionType> cases[] = {
        {{.Words = words(2)}, ReactionType::None},
        {{.Words = words(3)}, ReactionType::WordCombo3x},
        {{.Words = words(10)}, ReactionType::WordCombo10x},
        {{.Words = words(11)}, ReactionType::None},
        {{.Words = {Word(u"WE"), Word(u"OA"), Word(u"R", 0)}}, ReactionType::None},
        {{.Words = words(3), .IsReloaded = false}, ReactionType::None},
        {{.Words = words(4), .Run = 3}, ReactionType::WordCombo4x},
        {{.Words = {Word(u"WE"), Word(u"WORD"), Word(u"OA")}, .IsReloaded = false}, ReactionType::LongestWord},
        {{.Words = {Word(u"WORD")}, .IsReloaded = false, .IsBoardFull = true}, ReactionType::PlayerBecomeLeader_0},
        {{.IsBoardFull = true, .Before = 12}, ReactionType::None},
        {{.IsBoardFull = true, .After = 12}, ReactionType::None},
    };
    for (std::size_t i = 0; i < std::size(cases); ++i)
        EXPECT_EQ(Earned(cases[i].first), cases[i].second) << "case " << i;
}

TEST_F(ReactionRulesTest, ACelebratedRunGoesOnWithoutWaitingUntilAMistake) {
    EXPECT_EQ(Earned({.Run = 3}), ReactionType::MovesWithoutMistakes3x);
    EXPECT_EQ(Earned({.Run = 4}), ReactionType::None);
    // A run that was celebrated at 3 is celebrated again at 5 and 10 even while IsReloaded is
    // false. The run of 0 ends that, so the next 3 depends on IsReloaded again and earns nothing.
    EXPECT_EQ(Earned({.Run = 5, .IsReloaded = false}), ReactionType::MovesWithoutMistakes5x);
    EXPECT_EQ(Earned({.Run = 10, .IsReloaded = false}), ReactionType::MovesWithoutMistakes10x);
    Earned({.Run = 0});
    EXPECT_EQ(Earned({.Run = 3, .IsReloaded = false}), ReactionType::None);
}

class ReactionViewsTest : public LanguagesTest {
protected:
    ReactionViewsTest() : LanguagesTest({.size = {360, 640}}) {}

    std::vector<std::string> SeenTexts() const {
        std::vector<std::string> texts;
        for (const auto* label : screen.allInChildren<engine::Label>())
            if (label->isActiveAndEnabled()) texts.push_back(label->plainText());
        return texts;
    }
    static const ReactionSettings& Settings() { return *asset<ReactionSettings>("session/reactions/settings"); }
};

class EveryReactionTest : public ReactionViewsTest, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Languages, EveryReactionTest, testing::Values("en", "fr", "de"));

TEST_P(EveryReactionTest, HasItsTextsAndFitsASmallPhone) {
    Start({{GetParam(), "", ""}});
    for (const std::string style : {"face", "armature", "flash"}) {
        auto& view = open<ReactionView>("session/reactions/" + style);
        int ended = 0;
        for (const ReactionConfig& config : Settings().Reactions()) {
            SCOPED_TRACE(style + " " + std::string(engine::enumName(config.ReactionType())));
            ASSERT_TRUE(view.Show(config, [&] { ++ended; }));  // and cuts the one before short
            step(0.7f);
            if (const auto* element = view.getInChildren<widgets::NimboEmojiElementBase>()) {
                EXPECT_TRUE(element->EmojiInstance);
            }
            EXPECT_FALSE(SeenTexts().empty());
            for (const auto* label : view.object().allInChildren<engine::Label>()) {
                if (!label->isActiveAndEnabled()) continue;
                EXPECT_EQ(label->plainText().find_first_of("{<"), std::string::npos) << label->text();
                EXPECT_FALSE(label->text().starts_with("REACTION")) << label->text();
                EXPECT_LE(label->rect().parent()->width(), 360) << label->text();
            }
        }
        // A reaction that is cut short still calls back, so at most the last one is outstanding
        // here, and with it the count equals the number of reactions. The labels must be gone as
        // well, or their texts would still be on the screen for the next style.
        step(3);
        EXPECT_EQ(ended, std::ssize(Settings().Reactions()));
        EXPECT_TRUE(SeenTexts().empty());
    }
}

TEST_F(ReactionViewsTest, TheFlashSpreadsItsTextOverItsLines) {
    Start();
    using Lines = ReactionType3View::Lines;
    const auto linesOf = [](ReactionType type) {
        return ReactionType3View::GetTextLines(*Settings().GetReaction(type));
    };
    EXPECT_EQ(linesOf(ReactionType::WordCombo4x), (Lines{"", "WORD", "COMBO", "4x", ""}));
    EXPECT_EQ(linesOf(ReactionType::MovesWithoutMistakes5x), (Lines{"", "", "5x", "", "FLAWLESS!"}));

    Lines lines = linesOf(ReactionType::PlayerBecomeLeader_0);
    open<ReactionType3View>("session/reactions/flash").ProcessingTextLines(lines, 120);
    EXPECT_EQ(lines, (Lines{"WHAT", "A", "COMEBACK!", "", ""}));
}

TEST_F(ReactionViewsTest, EmojisRepeatNothingBeforeAllWereShownAndALaterSubTextShows) {
    Start();
    auto& emojis = open<EmojiAnimations>("session/emoji/break");
    // A set grows only by what is new, so its size reaches the count only if the first round held
    // no repeat. Texts are gathered in the first TextCount() rounds alone, since after those they
    // may come again.
    std::set<int> faces;
    std::set<std::string> texts;
    for (int i = 0; i < emojis.EmojiTypeCount(); ++i) {
        emojis.Show(nullptr, EmojiAnimations::Any, EmojiAnimations::Any, "");
        faces.insert(emojis.getInChildren<widgets::NimboEmojiElementBase>()->Data->EmojiId);
        if (i < emojis.TextCount()) texts.insert(SeenTexts().at(0));
    }
    EXPECT_EQ(std::ssize(faces), emojis.EmojiTypeCount());
    EXPECT_EQ(std::ssize(texts), emojis.TextCount());

    emojis.Show(nullptr, EmojiAnimations::Any, emojis.TextCount() + 1, "+5");
    EXPECT_EQ(SeenTexts(), (std::vector<std::string>{"Take a breather", "+5"}));
}

}  // namespace
}  // namespace quillora::session
