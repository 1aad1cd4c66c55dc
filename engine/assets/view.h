// A view gives code its template's children, one line each:
//
//     struct ShopView : View {
//         VIEW(ShopView, "shop/shop_window")
//         Bound<Button> buy{this, "Box/Buy"};
//         Bound<Label> price{this, "Box/Price"};
//     };
//     ...
//     ShopView view;
//     view.Bind(node);
//     view.buy->clicked.Add(this, &ShopPanel::OnBuy);
//
// That line is the field, the look-up and the check: CheckViews names every child that a template lacks.
#pragma once

#include <vector>

#include "engine/scene/node.h"

namespace engine {

class BoundChild;

class View {
public:
    View() = default;
    View(const View&) = delete;
    View& operator=(const View&) = delete;
    virtual ~View() = default;

    // Looks up all children below this node. A missing one is none, with a line in the log; false when any is.
    bool Bind(Ref<Node> root);
    Ref<Node> Root() const { return root; }
    virtual const char* Name() const { return "a view"; }

private:
    friend class BoundChild;
    friend std::vector<Text> CheckViews();
    friend Text StubTemplate(TextView path);
    std::vector<Text> Missing() const;
    std::vector<BoundChild*> children;
    Ref<Node> root;
};

class BoundChild {
protected:
    BoundChild(View* view, const char* path) : path(path) { view->children.push_back(this); }
    ~BoundChild() = default;
    virtual bool LookUp(const Ref<Node>& found) = 0;
    virtual const char* Wanted() const = 0;

private:
    friend class View;
    friend Text StubTemplate(TextView path);
    const char* path;
};

template <class T>
class Bound final : public Ref<T>, BoundChild {
public:
    Bound(View* view, const char* path) : BoundChild(view, path) {}

private:
    bool LookUp(const Ref<Node>& found) override {
        if constexpr (std::is_same_v<T, Node>) {
            Ref<T>::operator=(found);
        } else {
            Ref<T>::operator=(found ? found->Get<T>() : nullptr);
        }
        return static_cast<bool>(*this);
    }
    const char* Wanted() const override {
        if constexpr (std::is_same_v<T, Node>) {
            return "node";
        } else {
            return T::componentType.name;
        }
    }
};

// A kind of view, and the template that it is bound to.
struct ViewKind {
    ViewKind(const char* templatePath, View* (*make)());
};

template <class T>
View* MakeView() {
    return new T;
}

#define VIEW(Class, templatePath)                                                              \
    static constexpr const char* TemplatePath = templatePath;                                  \
    inline static const ::engine::ViewKind viewKind{templatePath, &::engine::MakeView<Class>}; \
    const char* Name() const override { return #Class; }

// Binds every kind of view to its template and says what is missing, a line each: "ShopView: no Button at "Box/Buy" in
// "shop/shop_window"".
std::vector<Text> CheckViews();

// The text of a bare template with all that the views of this path bind, to start a window from: `./play stub PATH`.
// None when no view has that path.
Text StubTemplate(TextView path);

}  // namespace engine
