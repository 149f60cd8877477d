#pragma once

#include <deque>

#include "task/FutureTask.h"

/// Tasks that wait for their turn. A screen may keep one list, and add to it while it is being run.
class TaskList : public Object {
 public:
  explicit TaskList(const std::vector<Ref<FutureTask>>& tasks = {})
      : tasks_(tasks.begin(), tasks.end()) {}

  void push(Ref<FutureTask> task) { tasks_.push_back(std::move(task)); }
  /// Takes the first one out; null when there is none.
  Ref<FutureTask> shift();
  bool isEmpty() const { return tasks_.empty(); }

 private:
  std::deque<Ref<FutureTask>> tasks_;
};

/// Runs tasks one after the other, and gives each the result of the one before:
///
///     FutureTaskExecutor::executeTasks({make<WaitTimeTask>(0.5), make<ShowHelpTask>(this)})
///         .then(this, &ShopScene::greet);
///
/// A task that fails tells the player, and the next one starts with null. So a run never fails; its
/// result is that of its last task. It ends without a word when the running task is disposed of.
class FutureTaskExecutor : public Object {
 public:
  static Future<Value> executeTask(const Ref<FutureTask>& task);
  static Future<Value> executeTasks(const std::vector<Ref<FutureTask>>& tasks);
  static Future<Value> executeTasks(std::initializer_list<Ref<FutureTask>> tasks) {
    return executeTasks(std::vector(tasks));
  }
  static Future<Value> executeTasks(const Ref<TaskList>& tasks);

  /// Takes each task out of that very list as it starts it.
  Future<Value> execute(const Ref<TaskList>& tasks);
  /// The task under way is the last one.
  void stopAllTask() { stopped_ = true; }

 private:
  void next(const Ref<TaskList>& tasks, const Completer<Value>& run, const Value& input);

  bool stopped_ = false;
};
