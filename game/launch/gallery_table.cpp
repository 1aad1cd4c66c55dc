// Fills the tables of the gallery's page "tables" with made-up chefs and dishes.
#include "engine/assets/assets.h"
#include "engine/base/format.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/core/utils/utils.h"
#include "game/ui/lists/table_view.h"

namespace launch {

namespace {

constexpr TextView SampleChefs[] = {"Mara", "Jun", "Odile", "Tomas", "Priya", "Bo", "Ines", "Kofi", "Lotte"};
constexpr std::pair<TextView, TextView> SampleDishes[] = {{"burger", "Burger"}, {"fries", "Fries"}, {"pizza", "Pizza"},
                                                          {"waffle", "Waffle"}, {"sushi", "Sushi"}, {"taco", "Taco"},
                                                          {"donut", "Donut"}};
constexpr int PointsBetweenRanks = 7;

// Sits on the node of a TableView and supplies it: CellFor finds or copies a cell, and Fill writes
// a sample row into it. pinned is the index of the player's own row; -1 matches no row, so there
// is none.
class GalleryTable : public Component {
    COMPONENT(GalleryTable)
public:
    Ref<TableViewCell> cell, pinnedCell;
    int count = 0, shown = 0, pinned = -1;

    void Fields(FieldList& f) override {
        f("cell", cell);
        f("pinnedCell", pinnedCell);
        f("count", count);
        f("shown", shown);
        f("pinned", pinned);
    }

    void FirstFrame() override {
        Ref<TableView> table = node->Get<TableView>();
        // Measured along the way the table scrolls. This one size goes for all rows, the pinned
        // one included.
        float size = table->ScrollRect()->vertical ? cell->node->Height() : cell->node->Width();
        // The last function names the kind of a row. The pinned row needs its own, as its cell is
        // copied from another template than the rest.
        table->Init([this](Internal_TableView&) { return count; }, [size](Internal_TableView&, int) { return size; },
                    [this](Internal_TableView& inner, int index) { return CellFor(inner, index); },
                    [this](Ref<TableViewCell> filled, int index) { Fill(*filled->node, index); },
                    [this](Internal_TableView&, int index) { return index == pinned ? "Own" : "Other"; });
        // Both are asked for anew through functions, and a table without a pinnedCell has nothing
        // that floats.
        if (pinnedCell) table->SetFloatingTransformAndIndex([this] { return pinnedCell; }, [this] { return pinned; });
        table->ReloadData(TableView::ReloadType::ScrollTo, shown);
        if (table->PageScroll) table->Inner()->GotoPage(shown);
    }

private:
    Ref<TableViewCell> CellFor(Internal_TableView& table, int index) const {
        // A cell that is free again comes first, and a template is copied only if there is none.
        // Such a cell may still show its former row until Fill has written over it.
        if (Ref<TableViewCell> free = table.DequeueReusabelCell(index)) return free;
        return (index == pinned ? pinnedCell : cell)->node->Copy()->Get<TableViewCell>();
    }

    void Fill(const Node& filled, int index) const {
        auto write = [&](TextView name, TextView text) {
            // A label that the cell lacks is skipped, so one Fill serves tables with different
            // columns. Only Icon has to be there.
            if (Ref<Node> label = filled.FindDescendant(name)) label->Get<Label>()->text = text;
        };
        // Dishes repeat after 7 rows and chefs after 9, so the same pair comes back only after 63.
        const auto& [sprite, dish] = SampleDishes[index % std::size(SampleDishes)];
        filled.FindDescendant("Icon")->Get<Image>()->sprite =
            Assets::Current().Load<Sprite>(Format("food/{0}", sprite));
        write("Dish", dish);
        write("Page", Format("Recipe {0} of {1}", index + 1, count));
        write("Rank", Utils::FormatNumber(index + 1));
        write("Chef", index == pinned ? "You" : SampleChefs[index % std::size(SampleChefs)]);
        // Points fall by 7 from rank to rank: of 20 rows the first has 140 and the last 7.
        write("Points", Utils::FormatNumber((count - index) * PointsBetweenRanks));
    }
};

}  // namespace

}  // namespace launch
