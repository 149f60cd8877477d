#pragma once

class Services;

/// A service that knows the registry it belongs to.
class TamveloService {
 public:
  virtual ~TamveloService() = default;

  Services* services() const { return services_; }
  /// The last step of wiring, when the service could already make calls but others may be missing.
  /// One that has more than one address wires the rest here.
  virtual void setServices(Services* services) { services_ = services; }

 private:
  Services* services_ = nullptr;
};
