/*
 * Shows a message box over the game's window, built with one button per label, and returns at
 * once. The position of the pressed button reaches the callback when the box has finished.
 */
#include "platform/window/NativeDialog.h"

#include <QMessageBox>
#include <QPushButton>

#include "platform/base/Guard.h"
#include "platform/window/GameWindow.h"

void NativeDialog::show(const QString& title, const QString& message, const QStringList& labels,
                        std::function<void(int)> answer) {
  auto* box = new QMessageBox(GameWindow::current());
  box->setAttribute(Qt::WA_DeleteOnClose);
  box->setWindowTitle(title);
  box->setText(title.isEmpty() ? message : title);
  if (!title.isEmpty()) box->setInformativeText(message);
  for (int i = 0; i < labels.size(); ++i) {
    auto role = i == 0 ? QMessageBox::AcceptRole : QMessageBox::RejectRole;
    QPushButton* button = box->addButton(labels[i], role);
    // The position travels with the button, so the answer doesn't depend on the order in which the
    // box lays its buttons out.
    button->setProperty("index", i);
    if (i == 1) box->setEscapeButton(button);  // among several, none would be taken for it
  }
  QObject::connect(box, &QMessageBox::finished, box, [box, answer = std::move(answer)] {
    const QAbstractButton* chosen = box->clickedButton();
    int index = !chosen ? -1 : chosen->property("index").toInt();
    Guard::run("dialog", [&] { answer(index); });
  });
  box->open();
}
