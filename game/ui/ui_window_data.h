// What a window is handed when it opens: any plain struct, or nothing.
//
//     UIManager::OpenWindow<ShopController>("Shop/Shop", ShopData{.tab = 2});
//     void OnOpenWindow(const UIWindowData& data) override { Show(data.Get<ShopData>().tab); }
#pragma once

#include <any>

#include "game/rooms.h"

namespace ui {

class UIWindowData {
public:
    UIWindowData() = default;
    template <class Record>
        requires(std::is_class_v<Record> && !std::is_same_v<Record, UIWindowData>)
    UIWindowData(Record record) : record(std::move(record)) {}

    // Null when it holds nothing, or a record of another type.
    template <class Record>
    const Record* As() const {
        return std::any_cast<Record>(&record);
    }
    // The record, or else one with its defaults.
    template <class Record>
    Record Get() const {
        return As<Record>() ? *As<Record>() : Record();
    }

private:
    std::any record;
};

}  // namespace ui
