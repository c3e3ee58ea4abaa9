/*
 * Worker threads take numbered jobs from a queue, decode them outside the lock and put them into a
 * map by number, from which take() hands them out in order. add() and take() belong to one thread,
 * since they use the job counts and the thread list without the mutex.
 */
#include "engine/Decoder.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "engine/Clock.h"
#include "engine/FileUtils.h"

namespace {

unsigned threadCount() {
  // Eight cores give 4 threads; an unknown count, reported as 0, gives 1.
  return std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1;  // the frames have one for themselves
}

void decode(Decoder::Job& job) {
  std::optional<std::string> file = readWhole(job.place);
  if (!file) throw std::runtime_error("cannot be read");
  Bitmap picture = Bitmap::decode(*file, job.multiplied);
  for (const Decoder::Cut& cut : job.cuts) {
    if (cut.x + cut.width > picture.width || cut.y + cut.height > picture.height) {
      throw std::runtime_error("smaller than its sheet says");
    }
    job.pictures.push_back(picture.cut(cut.x, cut.y, cut.width, cut.height));
  }
  if (job.cuts.empty()) job.pictures.push_back(std::move(picture));
}

}  // namespace

size_t Decoder::Job::bytes() const {
  size_t sum = 0;
  for (const Bitmap& picture : pictures) sum += picture.pixels.size();
  return sum;
}

Decoder::~Decoder() {
  {
    std::lock_guard lock(mutex_);
    // Set under the mutex, so that no worker misses it between its check and its sleep. Jobs still
    // waiting are dropped.
    ending_ = true;
  }
  added_.notify_all();
  for (std::thread& thread : threads_) thread.join();
}

void Decoder::add(Job job) {
  while (threads_.size() < threadCount()) threads_.emplace_back([this] { work(); });
  {
    std::lock_guard lock(mutex_);
    waiting_.emplace_back(addedJobs_++, std::move(job));
  }
  added_.notify_one();
}

std::optional<Decoder::Job> Decoder::take(double until, size_t most) {
  if (underWay() == 0) return std::nullopt;
  std::unique_lock lock(mutex_);
  // A time gone by means only a look; the upper bound keeps a huge `until` from overflowing the
  // wait.
  std::chrono::duration<double> patience(std::clamp(until - Clock::now(), 0.0, 3600.0));
  if (!finished_.wait_for(lock, patience, [this] { return done_.contains(takenJobs_); })) return std::nullopt;
  auto next = done_.find(takenJobs_);
  // The job stays in done_, and holds up later ones, until a call allows enough bytes.
  if (next->second.bytes() > most) return std::nullopt;
  ++takenJobs_;
  return std::move(done_.extract(next).mapped());
}

void Decoder::work() {
  std::unique_lock lock(mutex_);
  while (true) {
    added_.wait(lock, [this] { return ending_ || !waiting_.empty(); });
    if (ending_) return;
    auto [number, job] = std::move(waiting_.front());
    waiting_.pop_front();
    lock.unlock();
    try {
      decode(job);
    } catch (const std::exception& error) {
      // Drops parts cut before the failure: a job with a fault has no pictures.
      job.pictures.clear();
      job.fault = error.what();
    }
    lock.lock();
    done_.emplace(number, std::move(job));
    finished_.notify_one();
  }
}
