#include "ui/parts/Toast.h"

#include "ui/parts/ToastSprite.h"
#include "ui/parts/ToastStack.h"

void Toast::show(const QString& text, double life) {
  ToastStack::get().put(make<ToastSprite>(text, life));
}

void Toast::allClear() {
  ToastStack::get().clear();
}
