// The engine, the core and their hooks are static and belong to one thread, so the tests of a project run one by one.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
