/*
 * Writes small English and Russian text files into a temporary folder, loads them through
 * Localization and compares the resolved strings. Initialize picks a language and may take a mod's
 * texts as well; GetString then looks up one key, while Localize replaces the keys inside a longer
 * text. The tests cover parameters, plural forms, the fallback to English, mods, damaged input and
 * the limit on a text's length.
 */
#include "services/text/Localization.h"
#include "engine/platform/Files.h"
#include "engine/platform/KeyValueStore.h"
#include "services/Application.h"
#include "services/GameSettings.h"
#include "services/TestContent.h"
#include "services/text/Language.h"
#include "support/ExpectedErrors.h"
#include "support/Mutation.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>

using namespace Services;

namespace {

class LocalizationTest : public testing::Test {
protected:
    struct Files : Engine::Assets {
        // The comma expression writes the files before the base class is given the folder. Its
        // extra parentheses make it a single argument.
        explicit Files(const std::filesystem::path& folder) : Assets((Write(folder), folder)) {}
        static void Write(const std::filesystem::path& folder) {
            // With a parameter, $1 is replaced by its value and ${1|ship|ships} by the plural form
            // for it. PluralFroms says which: 1 takes the first form, every other number the
            // second. $Base inserts another text, and a reference ends before an underscore, so
            // $Other_key becomes "other_key".
            Engine::WriteFile(folder / "Localization/English/texts.xml", R"(<resources>
                <string name="PluralFroms">1:1 *:2</string>
                <string name="ShipCount">$1 ${1|ship|ships} near $Base</string>
                <string name="Base">the base</string>
                <string name="Lines">one\ntwo C:\Path</string>
                <string name="Numbers">$0 and $9</string>
                <string name="Other">other</string>
                <string name="Reference">$Other_key</string>
                <string name="Day">$[day|Mon|Tue|Wed]</string>
                <string name="Price">Pay 50$ now</string>
                <string name="Broken">${1|ship</string>
                <string name="Last">costs $</string>
                <string name="A">$1+$2</string>
            </resources>)");
            // Rules are tried from left to right, and their order matters. 12 % 100 lies in 11-14,
            // so 12 takes the third form; were 2-4%10 asked first, it would take the second. 22
            // misses the first two rules, but 22 % 10 = 2 gives it the second form. The word "bad"
            // is reported and skipped.
            Engine::WriteFile(folder / "Localization/Russian/texts.xml", R"(<resources>
                <string name="PluralFroms">11-14%100:3 1%10:1 2-4%10:2 bad *:3</string>
                <string name="ShipCount">$1 ${1|корабль|корабля|кораблей}</string>
                <string name="Broken">${1|oops</string>
            </resources>)");
            // Cut off on purpose: a file that can't be parsed is reported, and texts.xml beside it
            // still counts.
            Engine::WriteFile(folder / "Localization/Russian/broken.xml", "<resources><string");
        }
    };
    struct Services : Engine::Context {
        explicit Services(Engine::Assets& assets) : Store(assets.Folder() / "settings.json") {
            Refer(assets);
            Add<LocalizationChangedSignal>();
            Refer(Store);
            Add<GamePausedSignal>();
            Add<GameSettings>();
            Add<Localization>();
        }
        Engine::KeyValueStore Store;
    };

    TemporaryFolder _folder;
    // Each member from here on is built from an earlier one, so the order of declaration must
    // stay.
    Files _assets{_folder.Path};
    Services _context{_assets};
    Localization& _texts = _context.Get<Localization>();
};

TEST_F(LocalizationTest, ResolvesWhatATextHolds) {
    const ExpectedErrors errors{
        "no choice has the number -1",     "not found: '$Day'",     "a bracket is never closed", "not found: '$Broken'",
        "wrong localized string: costs $", "not found: '$Missing'", "not found: 'Missing'"};
    _texts.Initialize("english", nullptr, false);
    EXPECT_EQ(_texts.CurrentLanguage(), "English");

    // Without parameters GetString leaves the $ marks as they are, though it still handles
    // backslashes. In Localize the parameters follow the key after bars: "$A|$Base|7 end" fills
    // "$1+$2" with "the base" and 7, and " end" stays behind. For a missing key GetString returns
    // it with its $, Localize without.
    const struct {
        std::string Result, Expected;
    } cases[] = {
        {_texts.GetString("$ShipCount", 3), "3 ships near the base"},
        {_texts.GetString("$ShipCount", 1), "1 ship near the base"},
        {_texts.GetString("&ShipCount", 3), "3 SHIPS NEAR THE BASE"},
        {_texts.GetString("$ShipCount"), "$1 ${1|ship|ships} near $Base"},
        {_texts.GetString("$Lines"), "one\ntwo C:Path"},
        {_texts.GetString("$Numbers", 1), "[$0] and [$9]"},
        {_texts.GetString("$Reference", 1), "other_key"},
        {_texts.GetString("$Day", 4), "Tue"},
        {_texts.GetString("$Day", -1), "$Day"},
        {_texts.GetString("$Price", 1), "Pay 50 now"},
        {_texts.GetString("$Price"), "Pay 50$ now"},
        {_texts.GetString("$Broken", 1), "$Broken"},
        {_texts.GetString("$Last", 1), ""},
        {_texts.GetString("no key"), "no key"},
        {_texts.GetString("$Missing"), "$Missing"},
        {_texts.Localize("Fleet: $ShipCount|2!"), "Fleet: 2 ships near the base!"},
        {_texts.Localize("$A|$Base|7 end"), "the base+7 end"},
        {_texts.Localize("Cost: 5 $"), "Cost: 5 $"},
        {_texts.Localize("$Missing here"), "Missing here"},
    };
    for (const auto& [result, expected] : cases) EXPECT_EQ(result, expected);
}

TEST_F(LocalizationTest, EnglishAnswersWhatTheChosenLanguageLacks) {
    const ExpectedErrors errors{"broken.xml", "a plural form without a number: bad",
                                "Can't load localization for Martian"};
    std::string heard;
    const auto listener = _context.Get<LocalizationChangedSignal>().Subscribe([&](std::string name) { heard += name; });
    _texts.Initialize("Russian", nullptr, false);
    EXPECT_EQ(heard, "Russian");
    EXPECT_EQ(_texts.GetString("&ShipCount", 22), "22 КОРАБЛЯ");
    EXPECT_EQ(_texts.GetString("$ShipCount", 12), "12 кораблей");
    EXPECT_EQ(_texts.GetString("$Base"), "the base");

    // Falls back to English, yet the signal carries the name that was asked for, not the language
    // in use.
    _texts.Initialize("Martian", nullptr, false);
    EXPECT_EQ(_texts.CurrentLanguage(), "English");
    EXPECT_EQ(heard, "RussianMartian");
}

TEST_F(LocalizationTest, TheSystemsLanguageIsSpokenIfAModBringsIt) {
    // Copied into a string, because setenv may invalidate the pointer that getenv returned.
    const std::string oldLocale = std::getenv("LANG") ? std::getenv("LANG") : "C";
    setenv("LANG", "zh_TW.UTF-8", 1);
    TestContent mod;
    // An empty name asks for the system's language. Nothing here offers Chinese until the mod
    // does, so English answers first.
    _texts.Initialize("", &mod, true);
    EXPECT_EQ(_texts.CurrentLanguage(), "English");

    mod.Texts["Chinese"] = R"(<resources><string name="Base">基地</string></resources>)";
    _texts.Initialize("", &mod, true);
    EXPECT_EQ(_texts.GetString("$Base"), "基地");
    // The environment belongs to the whole process, so later tests would see the changed locale.
    setenv("LANG", oldLocale.c_str(), 1);
}

TEST_F(LocalizationTest, AModAddsTextsAndChangesNone) {
    const ExpectedErrors errors{"not found: '$Mod'"};
    TestContent mod;
    mod.Texts["English"] = R"(<!DOCTYPE resources [<!ENTITY secret SYSTEM "file:///etc/passwd">]>
    <resources>
        <string name="Entity">&secret;</string>
        <string name="Pieces">a <![CDATA[<b>bold</b>]]> <!-- or not -->word</string>
        <string name="Base">a mod's base</string>
        <string name="Mod">from the mod</string>
    </resources>)";
    _texts.Initialize("English", nullptr, false);
    // With false as the last argument the mod is passed but its texts aren't used.
    _texts.Initialize("English", &mod, false);
    EXPECT_EQ(_texts.GetString("$Mod"), "$Mod");
    _texts.Initialize("English", &mod, true);
    EXPECT_EQ(_texts.GetString("$Mod"), "from the mod");
    // The entity is not expanded; its reference stays in the text as written.
    EXPECT_EQ(_texts.GetString("$Entity"), "&secret;");
    EXPECT_EQ(_texts.GetString("$Pieces"), "a <b>bold</b> word");
    EXPECT_EQ(_texts.GetString("$Base"), "the base");
}

TEST_F(LocalizationTest, SurvivesTheTextsOfAnyMod) {
    const std::string xml = R"(<resources>
        <string name="PluralFroms">1%10:1 2-4%10:2 *:3</string>
        <string name="Text">$1 ${1|ship|ships|more} $[day|Mon|Tue] $Other\n</string>
    </resources>)";
    ReadDamaged(Common::Bytes(xml.begin(), xml.end()), [&](const Common::Bytes& bytes) {
        TestContent mod;
        mod.Texts["Martian"] = std::string(bytes.begin(), bytes.end());
        const auto language = Language::Load("Martian", _assets, &mod);
        const std::string parameters[] = {"12"};
        // The result isn't compared: getting through is enough. Load may give nothing for damaged
        // bytes, hence the check.
        if (language) language->Find("Text", parameters);
    });
}

TEST_F(LocalizationTest, ReferencesCannotGrowATextWithoutBound) {
    std::string references;
    for (int i = 0; i < 1000; ++i) references += "$Long ";
    TestContent mod;
    mod.Texts["English"] = R"(<resources><string name="Long">)" + std::string(10000, 'a') +
                           R"(</string><string name="Bomb">)" + references + "</string></resources>";
    _texts.Initialize("English", &mod, true);

    const ExpectedErrors errors{"grown too long"};
    // The parameter is needed, as references stay unresolved without one. In full the text would
    // have 1000 * 10001 characters; the limit of 65536 falls within the seventh reference, since
    // six make 60006.
    EXPECT_EQ(_texts.GetString("$Bomb", 1).size(), 64u * 1024);
    EXPECT_EQ(_texts.Localize(references).size(), 64u * 1024);
    // Two results were cut off, but there is one message.
    EXPECT_EQ(errors.Count("grown too long"), 1);
}

} // namespace
