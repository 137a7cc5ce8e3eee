using Xunit.Sdk;
using Xunit.v3;

// The client's tables, managers and services are static: its tests take turns.
[assembly: Parallelization(Mode = ParallelMode.None)]
