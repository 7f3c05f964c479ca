/*
 * Checks how the game chooses its language, switches it, looks texts up, formats numbers and gets
 * past broken text files. A test first calls Start, and StartFonts after it where glyphs matter,
 * then changes the language through SetLanguage and reads the result back from `texts`. The later
 * tests build small asset sets in memory, whose JSON lists name a text file for each language, to
 * check added providers and fallbacks.
 */
#include "localization/Languages.h"

#include "core/extensions/Unicode.h"
#include "core/json/Json.h"
#include "localization/arabic/ArabicFixer.h"
#include "localization/texts/AdditionalLocalizationTextFileProvider.h"
#include "platform/standin/Journal.h"
#include "storage/record/GeneratedContainer.h"

namespace {

using platform::standin::Journal;

// The device gives its languages by preference, each as language, region and script, and the first
// one with a file wins. Japanese has none, so ja, de-at, en-us ends at de-DE; ja alone or an empty
// list falls back to en-US. A script outweighs the region: zh-us with hans gives zh-Hans.
TEST_F(LanguagesTest, TheGameStartsInTheFirstLanguageOfTheDeviceThatItHas) {
    struct Case {
        std::vector<LocalizationLanguage> device;
        const char* file;
    };
    for (const auto& [device, file] : {
             Case{{{"en", "us", ""}}, "en-US"},
             Case{{{"en", "au", ""}}, "en-GB"},
             Case{{{"en", "ca", ""}}, "en-US"},
             Case{{{"fr", "ca", ""}}, "fr-FR"},
             Case{{{"pt", "pt", ""}}, "pt-PT"},
             Case{{{"pt", "", ""}}, "pt-BR"},
             Case{{{"zh", "hk", "hant"}}, "zh-Hant"},
             Case{{{"zh", "us", "hans"}}, "zh-Hans"},
             Case{{{"zh", "tw", ""}}, "zh-Hant"},
             Case{{{"ja", "jp", ""}, {"de", "at", ""}, {"en", "us", ""}}, "de-DE"},
             Case{{{"ja", "jp", ""}}, "en-US"},
             Case{{}, "en-US"},
         }) {
        Start(device);
        EXPECT_EQ(texts->GetActualFileCode(), file);
    }
}

// The cases form a chain, because each starts in the language that the one before it left. "de" is
// silent only since "de-DE" has just set German, and the unknown "xx" leads back to "en" from
// "engb". Changing the order changes what has to be expected.
TEST_F(LanguagesTest, LanguagesChangeByAnyWayToWriteTheirCode) {
    Start();
    LocalizationListener listener;
    std::vector<std::string> heard;
    listener.LocalizationChanged().subscribe([&](const std::string& code) { heard.push_back(code); });
    struct Case {
        const char *code, *heard;  // an empty one when nothing happens
    };
    for (const auto& [code, expected] : {
             Case{"de-DE", "de"},
             Case{"de", ""},
             Case{"", ""},
             Case{"PT_br", "ptbr"},
             Case{"pt-MO", "ptbr"},  // asked for and already there: whoever asked is told
             Case{"zh_Hans_CN", "zhhans"},
             Case{"en GB", "engb"},
             Case{"xx", "en"},
             Case{"fr-FR", "fr"},
         }) {
        heard.clear();
        texts->SetLanguage(code);
        EXPECT_EQ(heard, *expected ? std::vector<std::string>{expected} : std::vector<std::string>()) << code;
    }
    EXPECT_EQ(texts->GetValueByKey("common_cancel"), "Annuler");
    EXPECT_EQ(texts->GetValueByKey("no_such_key"), "");
    EXPECT_FALSE(texts->IsArabic());
    EXPECT_TRUE(texts->IsExist("zhhant"));
}

TEST_F(LanguagesTest, NumbersHaveTheMarksOfTheLanguage) {
    Start();
    for (const auto& [code, number, fraction] : {
             std::tuple{"en", "1,234,567", "0.5"},
             std::tuple{"de", "1.234.567", "0,5"},
             std::tuple{"fr", "1\u00a0234\u00a0567", "0,5"},
             std::tuple{"zhhans", "1,234,567", "0.5"},
         }) {
        texts->SetLanguage(code);
        EXPECT_EQ(texts->NumberFormatter().FormatNumber(1234567, "N0"), number);
        EXPECT_EQ(texts->NumberFormatter().FormatNumber(0.5f, "0.0"), fraction);
    }
}

TEST_F(LanguagesTest, EveryTextCanBeShownInItsLanguagesFonts) {
    Start();
    StartFonts();
    for (const std::string& code : texts->GetLanguagesListUnique()) {
        texts->SetLanguage(code);
        for (const auto style : {ProjectFontStyle::BodyDefault, ProjectFontStyle::BodyBlack}) {
            const engine::FontAsset& font = *fonts->GetFont(style)->Asset;
            // Arabic goes through the fixer first, because the font must have the characters that
            // the fixer puts out, not those in the text file.
            for (const auto& [key, text] : texts->Provider().GetActualLocalization())
                for (const char16_t code : extensions::ToUtf16(texts->IsArabic() ? ArabicFixer::Fix(text) : text)) {
                    // Control characters and the space, up to U+0020, need no glyph and are let
                    // through.
                    const bool isShown = code <= ' ' || font.fileFor(code)->has(code);
                    EXPECT_TRUE(isShown) << texts->GetActual() << ": U+" << std::hex << int(code) << " in " << text;
                }
        }
    }
}

std::string json(const std::vector<LocalizationItem>& texts) {
    return json::ToValue(LocalizationData{.LocalizationList = texts}).text();
}

TEST_F(LanguagesTest, ModulesBringTextsOfTheirOwn) {
    Start();
    MadeAssets assets({
        {"both.json", R"({ "type": "LocalizationTextFiles", "FilesList": [
            { "languageCode": "en", "file": "en", "isDefault": true }, { "languageCode": "de, at", "file": "de" }] })"},
        {"one.json",
         R"({ "type": "LocalizationTextFiles", "FilesList": [{ "languageCode": "fr", "file": "fr", "isDefault": true }] })"},
        {"none.json", R"({ "type": "LocalizationTextFiles" })"},
        {"en.txt", json({{"title", "Storybook"}, {"common_ok", "Fine"}})},
        {"de.txt", json({{"title", "Märchenbuch"}})},
        {"fr.txt", json({{"title", "Tournoi"}, {"prize", "Prix"}})},
    });
    // A provider is set to the current language before it is offered. Once it is added,
    // SetLanguage moves it along, as the German part below shows without another Initialize.
    const auto make = [&](const char* type, const char* name, const char* files, int priority) {
        auto provider = std::make_shared<AdditionalLocalizationTextFileProvider>(
            type, name, assets.get<LocalizationTextFiles>(files), priority);
        provider->Initialize(texts->GetActual());
        return provider;
    };
    EXPECT_TRUE(texts->TryAddAdditionalProvider(make("event", "main", "both", 1)));
    EXPECT_TRUE(texts->TryAddAdditionalProvider(make("event", "banner", "one", 2)));
    // Refused for its name: an event called main is there already, and neither other files nor
    // another priority help. The next one is refused because its JSON has no FilesList.
    EXPECT_FALSE(texts->TryAddAdditionalProvider(make("event", "main", "one", 3)));
    EXPECT_FALSE(texts->TryAddAdditionalProvider(make("event", "other", "none", 3)));

    // The game's own texts first, then by priority; within one type in the order they came.
    EXPECT_EQ(texts->GetValueByKey("common_ok"), "OK");
    // With no type given, priority decides: banner has 2 and main has 1, so the French title wins.
    // Passing false keeps the added providers out, and the game itself has no title.
    EXPECT_EQ(texts->GetValueByKey("title"), "Tournoi");
    EXPECT_EQ(texts->GetValueByKey("title", false), "");
    // With a type given, main answers before banner despite its lower priority. The last argument
    // says whether the game's own texts may step in: with false, common_ok is the event's "Fine"
    // and common_cancel is empty.
    EXPECT_EQ(texts->GetValueByKey("title", "event", false), "Storybook");
    EXPECT_EQ(texts->GetValueByKey("common_ok", "event", false), "Fine");
    EXPECT_EQ(texts->GetValueByKey("common_cancel", "event", false), "");
    EXPECT_EQ(texts->GetValueByKey("common_cancel", "event", true), "Cancel");
    EXPECT_EQ(texts->GetValueByKey("common_cancel", "tournament", true), "Cancel");

    texts->SetLanguage("de-DE");
    EXPECT_EQ(texts->GetValueByKey("title", "event", false), "Märchenbuch");
    EXPECT_EQ(texts->GetValueByKey("prize"), "Prix");  // French is all there is

    EXPECT_TRUE(texts->TryRemoveProvider("event", "banner"));
    EXPECT_EQ(texts->GetValueByKey("title"), "Märchenbuch");
    // Removing by type and name leaves the type itself in place, even with nothing in it. It goes
    // only when removed by type alone, and doing that twice returns false.
    EXPECT_TRUE(texts->TryRemoveProvider("event", "main"));
    EXPECT_TRUE(texts->HasProvider("event"));
    EXPECT_EQ(texts->GetValueByKey("title", "event", true), "");
    EXPECT_TRUE(texts->TryRemoveProvider("event"));
    EXPECT_FALSE(texts->TryRemoveProvider("event"));
}

TEST_F(LanguagesTest, ADamagedFileIsReportedAndPassedOver) {
    const std::string good = [&] {
        const auto bytes =
            storage::GeneratedContainer<LocalizationData>::SerializeContainer({{{"common_ok", "Gut"}, {"empty", ""}}});
        return std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    }();
    std::string otherFormat = good, otherRoot = good;
    otherFormat[0] = 2;
    otherRoot[30] = 2;
    // All five German entries match the same language and are tried in the order of the list. Only
    // the last can be read, so getting "Gut" takes four failures first.
    MadeAssets assets({
        {"files.json", R"({ "type": "LocalizationTmpFiles", "FilesList": [
            { "languageCode": "de", "binaryFile": "format", "languages": [{ "Code": "de" }] },
            { "languageCode": "de", "binaryFile": "root", "languages": [{ "Code": "de" }] },
            { "languageCode": "de", "binaryFile": "cut", "languages": [{ "Code": "de" }] },
            { "languageCode": "de", "binaryFile": "missing", "languages": [{ "Code": "de" }] },
            { "languageCode": "de", "binaryFile": "good", "languages": [{ "Code": "de" }] },
            { "languageCode": "en", "binaryFile": "localization/texts/en-US", "isDefault": true, "languages": [{ "Code": "en" }] }] })"},
        {"format.bytes", otherFormat},
        {"root.bytes", otherRoot},
        {"cut.bytes", good.substr(0, good.size() - 3)},
        {"good.bytes", good},
    });
    Start({{"en", "", ""}}, assets.get<LocalizationTmpFiles>("files"));
    texts->SetLanguage("de");
    EXPECT_EQ(texts->GetValueByKey("common_ok"), "Gut");
    // Starts as "?" to tell an empty text that was found from a value that was left untouched.
    std::string value = "?";
    EXPECT_TRUE(texts->Provider().TryGetValue("empty", value));
    EXPECT_EQ(value, "");

    std::vector<std::string> reported;
    for (const auto& event : Journal::Events("game_handled_exception"))
        if (event.at("module").asString() == "localization")
            reported.push_back(event.at("reason").asString() + " " + event.at("subject").asString());
    EXPECT_EQ(reported, (std::vector<std::string>{"parse_error format", "parse_error root", "parse_error cut",
                                                  "parse_error missing"}));

    LocalizationData data;
    std::string error;
    for (const std::string& damaged :
         {json({{"a", "1"}, {"a", "2"}}), json({{"", "1"}}), std::string("{"), std::string("[]")})
        EXPECT_FALSE(LocalizationTextFileUtils::TryParse(std::string_view(damaged), false, false, data, error))
            << damaged;
}

}  // namespace
