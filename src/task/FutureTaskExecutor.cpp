/*
 * Chains the tasks by recursion: `next` takes one from the list, starts it, and calls itself when
 * that one has ended. The list is looked at anew each time, so tasks pushed meanwhile get their
 * turn.
 */
#include "task/FutureTaskExecutor.h"

Ref<FutureTask> TaskList::shift() {
  if (tasks_.empty()) return nullptr;
  Ref<FutureTask> first = tasks_.front();
  tasks_.pop_front();
  return first;
}

Future<Value> FutureTaskExecutor::executeTask(const Ref<FutureTask>& task) {
  return executeTasks({task});
}

Future<Value> FutureTaskExecutor::executeTasks(const std::vector<Ref<FutureTask>>& tasks) {
  return executeTasks(make<TaskList>(tasks));
}

Future<Value> FutureTaskExecutor::executeTasks(const Ref<TaskList>& tasks) {
  return make<FutureTaskExecutor>()->execute(tasks);
}

Future<Value> FutureTaskExecutor::execute(const Ref<TaskList>& tasks) {
  stopped_ = false;
  Completer<Value> run;
  next(tasks, run, nullptr);
  return run.future();
}

void FutureTaskExecutor::next(const Ref<TaskList>& tasks, const Completer<Value>& run,
                              const Value& input) {
  // After a stop the remaining tasks stay in the list, and the run completes with the result of
  // the one that was under way. An empty list gives null.
  Ref<FutureTask> task = stopped_ ? nullptr : tasks->shift();
  if (!task) return run.complete(input);
  task->start(input).then(
      this, [=, this](const Value& result) { next(tasks, run, result); },
      [=, this](const Error& error) {
        task->onErrorByExecutor(error).then(this, [=, this] { next(tasks, run, nullptr); });
      });
}
