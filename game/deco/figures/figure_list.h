// The figures of one system, as they came. One that leaves is taken out before the next round, never during one.
#pragma once

#include <memory>

#include "engine/base/list.h"
#include "engine/scene/object.h"
#include "game/rooms.h"

namespace deco {

template <class T>
class FigureList {
public:
    const List<std::shared_ptr<T>>& All() const { return figures; }
    void Add(std::shared_ptr<T> figure) { figures.push_back(std::move(figure)); }
    void Remove(Ref<T> figure) { leaving.push_back(figure); }
    void Clear() { figures.clear(); }

    void Update(float deltaTime) {
        if (!leaving.empty()) figures.RemoveIf([this](const auto& figure) { return leaving.Contains(figure.get()); });
        leaving.clear();
        for (const auto& figure : figures) figure->Pass(deltaTime);
    }
    void ShowGraphic(bool isShow) {
        for (const auto& figure : figures) figure->Graphic.ShowGraphic(isShow);
    }
    void UnloadGraphic() {
        for (const auto& figure : figures) figure->UnloadGraphic();
        Clear();
    }

private:
    List<std::shared_ptr<T>> figures;
    List<Ref<T>> leaving;
};

}  // namespace deco
