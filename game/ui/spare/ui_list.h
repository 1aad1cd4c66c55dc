// A list whose rows a layout puts in place: every record has an empty slot, and only the slots near the view hold an
// item. Its window calls Update every frame, and Dispose when it closes:
//
//     UIList<Dish, DishItem> list(scrollView, "Viewport/Content/Item", UIListLayout::Grid);
//     list.SetDatas(dishes);
#pragma once

#include <memory>

#include "engine/base/list.h"
#include "engine/ui/scroll_view.h"
#include "game/framework/spare/ui_scene_object_wrapper.h"
#include "game/ui/lists/cell_range.h"

namespace ui {

enum class UIListLayout { Vertical, Horizontal, Grid };

// What the items of all kinds of records share.
class UIListItemBase {
public:
    virtual ~UIListItemBase() = default;

    void Init(Ref<Node> node, Ref<Object> listContext);
    Ref<Node> GetSceneObject() const { return go ? go->SceneObject() : nullptr; }
    void SetScale(float scale) { go->SetScale(scale); }
    void SetParent(Ref<Node> parent) { go->SetParent(parent, false); }
    void SetActive(bool on) { go->SetActive(on); }
    void SetIndex(int shown) { index = shown; }
    void SetSelected(bool selected) { OnSelected(selected); }
    void DistancePercentFromViewCenter(float percent) { OnDistancePercentFromViewCenter(percent); }
    void Dispose() { OnDispose(); }
    // Disposes it and destroys its node.
    void Release();

protected:
    virtual void InitUI(UISceneObjectWrapper& view) = 0;
    virtual void OnDispose() = 0;  // it leaves its slot
    virtual void OnSelected(bool selected) = 0;
    // 1 where the view begins, and a half less for each length of the view away from there.
    virtual void OnDistancePercentFromViewCenter(float) {}

    std::unique_ptr<UISceneObjectWrapper> go;
    Ref<Object> context;
    int index = 0;
};

template <class T>
class UIListItem : public UIListItemBase {
public:
    void ReUse(const T& data) { OnBindData(data); }

protected:
    virtual void OnBindData(const T& data) = 0;
};

class UIListSlot : public UISceneObjectWrapper {
public:
    using UISceneObjectWrapper::UISceneObjectWrapper;

    // The item fills the slot. A second one is refused.
    void AddItem(UIListItemBase& added);
    UIListItemBase* RemoveItem();
    bool HasItem() const { return item; }
    UIListItemBase* GetItem() const { return item; }
    Vec3 LocalPosition() const { return GetPosition(Space::Self); }

private:
    UIListItemBase* item = nullptr;  // the list's
};

// What the lists of all kinds of records share.
class UIListBase : public UISceneObjectWrapper {
public:
    // The item at that path is the template of all, and its parent the content, which has the layout.
    UIListBase(Ref<Node> scrollView, TextView itemUnderScrollView, UIListLayout layout, Ref<Object> context = nullptr);

    Ref<ScrollView> ScrollRect() const { return scrollRect; }
    const List<std::unique_ptr<UIListSlot>>& Slots() const { return slots; }
    float CellSize() const { return cellSize; }

    void Update();
    // Fills the items again, after the records have changed in place.
    void ApplyData();
    void ScrollTo(int index);
    void Select(int index);

protected:
    void BuildAllSlots(int records);
    void DestroyAll();
    virtual std::unique_ptr<UIListItemBase> MakeItem() const = 0;
    virtual void Bind(UIListItemBase& item, int index) const = 0;

    int currentSelect = -1;

private:
    void BuildSlotTemplate();
    void ReadLayout(UIListLayout layout);
    float Scrolled() const;
    CellRange ShowRange() const;
    UIListItemBase* ItemAt(int index) const;
    void Attach(int index);
    void Recycle(UIListSlot& slot);

    Ref<Object> context;
    Ref<ScrollView> scrollRect;
    Ref<Node> itemTemplate, slotTemplate, content;
    Axis axis;
    float cellSize = 0, spacing = 0, padding = 0;
    int groupCount = 1;  // items to a row
    int count = 0;
    List<std::unique_ptr<UIListSlot>> slots;
    List<std::unique_ptr<UIListItemBase>> items;
    List<UIListItemBase*> freeItems;
};

template <class T, std::derived_from<UIListItem<T>> U>
class UIList : public UIListBase {
public:
    using UIListBase::UIListBase;

    void SetDatas(List<T> records) {
        datas = std::move(records);
        BuildAllSlots(datas.size());
    }
    void ClearDatas() { SetDatas({}); }
    // To change a record in place; ApplyData shows it.
    T& Data(int index) { return datas[index]; }
    bool GetSelectedData(T& data) const {
        bool has = currentSelect >= 0 && currentSelect < datas.size();
        data = has ? datas[currentSelect] : T();
        return has;
    }
    void Dispose() {
        DestroyAll();
        datas = {};
    }

private:
    std::unique_ptr<UIListItemBase> MakeItem() const override { return std::make_unique<U>(); }
    void Bind(UIListItemBase& item, int index) const override { static_cast<U&>(item).ReUse(datas[index]); }

    List<T> datas;
};

}  // namespace ui
