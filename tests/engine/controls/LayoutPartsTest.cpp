#include "engine/controls/ControlsFixture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ListScrollRect.h"
#include "engine/platform/Files.h"
#include "support/ExpectedErrors.h"
#include "support/TemporaryFolder.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace {

struct Card : Form {
    using Form::Form;
    Text Title{*this, "title"};
};
struct Pier : Form {
    Card Chosen{*this, "chosen"};
    List<Card> Ships{*this, "ships"};
};

class LayoutPartsTest : public ControlsFixture {
protected:
    LayoutPartsTest() {
        const std::pair<const char*, const char*> parts[] = {
            {"Card", R"(<form height="30" width="200"><text name="title"/></form>)"},
            {"Line", R"(<row><text name="label" text="{label}"/><slot/><text name="end"/></row>)"},
            {"Frame", R"(<window><row use="Parts/Line" label="{title}"><slot/></row></window>)"},
            {"Faulty", R"(<form><text name="title" colour="red"/></form>)"},
            {"Loop", R"(<form><form use="Parts/Loop"/></form>)"},
        };
        for (const auto& [name, xml] : parts) WriteFile(_folder.Path / "Parts" / (std::string(name) + ".xml"), xml);
    }
    template <class T> T& Build(const std::string& xml) {
        auto& form = Tree.Add<T>();
        Problems = Layout::Parse(xml, "test.xml", _folder.Path).Build(form, Tree.Vocabulary());
        return form;
    }

    TemporaryFolder _folder;
};

TEST_F(LayoutPartsTest, OneFileServesAsAPartAndAsARow) {
    auto& pier = Build<Pier>(R"(<window><form name="chosen" use="Parts/Card" height="80"/>
        <list name="ships"><template use="Parts/Card"/></list></window>)");
    pier.Ships.Show(std::array{"Scout"}, [](Card& row, const char* name) { row.Title.Set(name); });
    Frame();
    EXPECT_EQ(pier.Chosen.Area().Size(), (Common::Vector2{200, 80}));
    EXPECT_TRUE(pier.Chosen.Title.IsShown());
    EXPECT_EQ(pier.Ships.Rows()[0]->Height(), 30);
    EXPECT_TRUE(pier.Ships.Rows()[0]->Title.IsShown());
}

TEST_F(LayoutPartsTest, ValuesAndChildrenPassThroughNestedParts) {
    auto& form = Build<Form>(R"(<window use="Parts/Frame" title="Fuel"><text name="own"/></window>)");
    std::string names;
    for (const auto* child : form.Children().at(0)->Children()) names += child->Name() + " ";
    EXPECT_EQ(names, "label own end ");
    EXPECT_EQ(dynamic_cast<Text&>((*this)["label"]).Get(), "Fuel");
}

TEST_F(LayoutPartsTest, FaultsShowWhenTheLayoutLoads) {
    const std::pair<std::string, const char*> cases[] = {
        {R"(<template use="Parts/Faulty"/>)",
         R"(in the rows of "ships": <text name="title"> of Parts/Faulty doesn't know colour)"},
        {R"(<template><text name="titel"/></template>)", R"(in the rows of "ships": no element is named "title")"},
        {"", R"(the list "ships" has 0 templates for 1 kinds of rows)"},
        {R"(<template use="Parts/Gone"/>)", "can't use Parts/Gone: File was not found"},
        {R"(<template use="Parts/Loop"/>)", "can't use Parts/Loop: it uses itself"},
        {R"(<column use="Parts/Line" label="a"/>)", "can't use Parts/Line: it is a <row>"},
        {R"(<row use="Parts/Line"/>)", "can't use Parts/Line: it needs the attribute label"},
    };
    struct Shelf : Form {
        LongList<Card> Ships{*this, "ships"};
    };
    for (const auto& [inside, problem] : cases) {
        const ExpectedErrors errors{problem};
        Build<Shelf>(R"(<window><longlist name="ships">)" + inside + "</longlist></window>");
    }
}

} // namespace
