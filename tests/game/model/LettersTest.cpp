/*
 * Checks how letters get from the grid into the hands. The bank consists of the letters that open
 * cells still need, less those already held, and a refill draws from it through one of several
 * providers. In the pictures a capital is an open cell, a small letter one that is filled already
 * and # a cell without a letter. Draws are random, so their results are sorted and the draws
 * repeated many times.
 */
#include "TestGame.h"

using namespace quillora;
using namespace quillora::game;

namespace {

class LettersTest : public test::GameTest {
protected:
    static std::u16string Sorted(std::u16string letters) {
        std::ranges::sort(letters);
        return letters;
    }
};

TEST_F(LettersTest, TheBankHasWhatOpenCellsNeedAndNobodyHolds) {
    GameInstance game(test::Setup({u"######", u"#BABxA", u"#A#C##"}));
    EXPECT_EQ(game.LetterBank.AvailableLettersNotInHands(), u"BBAAAC");
    game.SetHandLetters(PlayerType::User, u"AB");
    game.SetHandLetters(PlayerType::Opponent, u"A");
    // BBAAAC less the user's A and B and the opponent's A.
    EXPECT_EQ(game.LetterBank.AvailableLettersNotInHands(), u"BAC");

    game.RefillEmptyLetterInHand(PlayerType::Opponent);
    // The bank had three letters for four empty slots, so one slot stays empty. The length is
    // given because the string starts with a zero, at which it would otherwise end.
    EXPECT_EQ(Sorted(game.LetterHands[PlayerType::Opponent].Letters()), std::u16string(u"\0AABC", 5));
    EXPECT_TRUE(game.LetterBank.IsEmpty());
}

TEST_F(LettersTest, AThirdEqualLetterComesOnlyWhenThereIsNothingElse) {
    const GameInstance game(test::Setup({u"##########", u"#EEEEEEXYZ"}));
    // Six E compete with X, Y and Z. Five letters can be dealt with two E, but six need a third,
    // because nothing else is left.
    for (int i = 0; i < 50; ++i) {
        EXPECT_EQ(Sorted(game.LetterBank.GetRandomLetters(5, PlayerType::User, LettersProviderType::Default)),
                  u"EEXYZ");
        EXPECT_EQ(Sorted(game.LetterBank.GetRandomLetters(6, PlayerType::User, LettersProviderType::Default)),
                  u"EEEXYZ");
    }
}

TEST_F(LettersTest, ASmartSwapMostlyFinishesALongWord) {
    // K alone finishes the word of seven letters; A to D would each finish only one of two
    // letters, going down.
    const GameInstance game(test::Setup({u"#########", u"#aaaaaKa#", u"#A#B#C#D#", u"#########", u"#EFGHIJ##"}));
    int finishing = 0;
    for (int i = 0; i < 1000; ++i)
        finishing += game.LetterBank.GetRandomLetters(1, PlayerType::User, LettersProviderType::SmartSwap) == u"K";
    // Eight draws in ten pick K and the others choose among 11 open letters, one of them K, which
    // makes 818 of 1000. The margin is about four standard deviations.
    EXPECT_NEAR(finishing, 1000 * (0.8 + 0.2 / 11), 50);
}

/// Whatever the provider and the state of the game, a refill is as long as asked and leaves the bank consistent.
TEST_F(LettersTest, EveryProviderDealsOnlyLettersThatSomeCellWants) {
    for (const auto provider : {LettersProviderType::Default, LettersProviderType::PseudorandomRefillEasy,
                                LettersProviderType::PseudorandomRefillHard}) {
        auto setup = test::Setup({u"######", u"#STONE", u"#HA#ON", u"#EREDA", u"#DE#ER"});
        setup.PlayerRefillLettersProviderType = provider;
        GameInstance game(setup);
        for (int left = game.OpenedCellsLeft(); left > 0; --left) {
            game.RefillEmptyLetterInHand(PlayerType::User);
            game.RefillEmptyLetterInHand(PlayerType::Opponent);
            LetterVector held(game.LetterHands[PlayerType::User].Letters() +
                              game.LetterHands[PlayerType::Opponent].Letters());
            // Each open cell accounts for one held letter, and the empty slots, at most ten in two
            // hands of five, are taken off as well. Whatever is left has no cell to go to.
            for (const CellData& cell : game.Grid)
                if (cell.State == CellState::Unfilled) held.Subtract(cell.CorrectLetter);
            held.Subtract(u'\0', 10);
            ASSERT_TRUE(held.IsEmpty());

            const auto& hand = game.LetterHands[left % 2 ? PlayerType::User : PlayerType::Opponent];
            auto moves = game.MoveScoreCalculator.GetMovesForScore(hand.Letters(), 1, 1);
            if (moves.empty()) moves = game.MoveScoreCalculator.GetMovesForScore(hand.Letters(), 2, 100);
            ASSERT_FALSE(moves.empty());
            // One letter a round, so that the open cells fall in step with left and the game is
            // complete when the loop ends.
            moves.resize(1);
            game.SubmitLetterOnGrid(moves);
            // The slot has to be empty for the next refill; a played letter that is still held
            // would have no cell left.
            game.LetterHands[left % 2 ? PlayerType::User : PlayerType::Opponent].Set(moves[0].LetterIndexInHand, 0);
        }
        EXPECT_TRUE(game.IsGameCompleted());
    }
}

TEST_F(LettersTest, RefillsByWordsHelpOrHinder) {
    // Missing are E and T in the first word, X in the second, and both Y and Z in the third.
    const GameInstance game(test::Setup({u"########", u"#planETs", u"########", u"#aXb#YZ#", u"########"}));
    const std::u16string bank = u"ETXYZ";
    const PseudorandomRefillEasyLettersProvider easy(game.WordFinder, game.Grid, 2);
    const PseudorandomRefillHardLettersProvider hard(game.WordFinder, game.Grid, 2);
    for (int i = 0; i < 50; ++i) {
        EXPECT_EQ(Sorted(easy.GetRandomLetters(2, bank, LetterVector())), u"ET");
        // The hand's own E covers the one that is missing, so the next word gets its turn.
        EXPECT_EQ(Sorted(easy.GetRandomLetters(2, bank, LetterVector(u"E"))), u"TX");
        // The hard one passes over both words that are begun and deals the letters of the
        // untouched one.
        EXPECT_EQ(Sorted(hard.GetRandomLetters(2, bank, LetterVector())), u"YZ");
    }
    const PseudorandomRefillEasyLettersProvider without(game.WordFinder, game.Grid, 0);
    std::set<std::u16string> drawn;
    for (int i = 0; i < 200; ++i) drawn.insert(Sorted(without.GetRandomLetters(2, bank, LetterVector())));
    // With 0 as the last argument words no longer guide the draw, so all 5 * 4 / 2 = 10 pairs of
    // the bank turn up.
    EXPECT_EQ(drawn.size(), 10u);
}

TEST_F(LettersTest, ASavedHandLosesWhatNobodyNeeds) {
    GameInstance game(test::Setup({u"######", u"#ABCDE"}));
    game.SetHandLetters(PlayerType::User, u"AACX");
    game.VerifyLettersInHand(PlayerType::User);
    // Only one A is wanted, but of two held both go, as does X. The gaps aren't refilled while C
    // remains.
    EXPECT_EQ(game.LetterHands[PlayerType::User].ToString(), "-, -, C, -, -");
    game.SetHandLetters(PlayerType::User, std::u16string(5, u'\0'));
    // A hand with nothing in it is refilled instead.
    game.VerifyLettersInHand(PlayerType::User);
    EXPECT_EQ(Sorted(game.LetterHands[PlayerType::User].Letters()), u"ABCDE");
}

}  // namespace
