// One of the looks that the player chooses among: its picture, its price or where it comes from, and the download that
// it may need. A chosen cell raises a SelectItemEvent, on which the town previews the item and the other cells let go.
//
//     Ref<DecoItemCellController> cell = CreateFromTemplate(DecoItemCellController::TemplatePath, row)->Add<…>();
//     cell->Init();
//     cell->SetData(node, item);
#pragma once

#include <memory>

#include "game/core/ui_item_data.h"
#include "game/deco/deco_node.h"

// clang-format off
namespace engine { class Image; }
namespace core   { struct SelectItemEvent; }
// clang-format on

namespace deco {

class DecoItemCellController : public Component {
    COMPONENT(DecoItemCellController)
public:
    static constexpr const char* TemplatePath = "Prefabs/UI/UIWorld/UIWorldMainBuildItem";
    enum class CornerTag { None, High, SpringDay, ModelReward, CookingReward, Halloween, EasterDay, FoodAdventrue };

    DecoItemCellController();
    ~DecoItemCellController() override;

    // Once, after it is added.
    void Init();
    // It is not selected afterwards.
    void SetData(Ref<DecoNode> newNode, Ref<DecoItem> newItem);
    // In place of a look. Choosing it previews nothing.
    void SetThemeData(const TableActivityAreaStage& stage, bool isLocked);

    Ref<DecoNode> Node() const { return decoNode; }
    Ref<DecoItem> Item() const { return item; }
    const TableActivityAreaStage* Theme() const { return theme; }
    // Id and count are 0 for what has no price.
    const UIItemData& PriceInfo() const { return priceInfo; }
    Ref<Image> PriceIcon() const;

    bool IsSelected() const { return isSelected; }
    void SetSelected(bool selected, bool isInit = false);
    void Reset();
    void OnClicked();

    void Enabled() override;
    void Disabled() override;

private:
    struct CellView;

    void ShowCornerTag();
    void updateNameAndPrice();
    void changeSelectStatus();
    void OnChooseItemEvent(const SelectItemEvent& event);

    std::unique_ptr<CellView> view;
    Ref<DecoNode> decoNode;
    Ref<DecoItem> item;
    const TableActivityAreaStage* theme = nullptr;
    UIItemData priceInfo{};
    bool isSelected = false, inited = false;
};

}  // namespace deco
