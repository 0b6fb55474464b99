/*
 * Takes over xUnit's scheduling for the assembly, which the TestFramework attribute below points
 * to this class. The framework creates an Executor, the Executor hands the cases to a Runner, and
 * the Runner sorts them into rows with RowOf and starts the rows in the order of TakesLong, at
 * most one per processor at a time.
 */
using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Velbrand.Tests.SideBySide", "Velbrand.Game.Tests")]

namespace Velbrand.Tests;

/// <summary>
/// Every test runs beside all others, those of its class too; only the tests of a named collection wait for one another. What takes longest begins
/// first, so that no processor is idle at the end.
/// </summary>
public sealed class SideBySide(IMessageSink messages) : XunitTestFramework(messages)
{
    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) => new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    private sealed class Executor(AssemblyName assembly, ISourceInformationProvider source, IMessageSink messages)
        : XunitTestFrameworkExecutor(assembly, source, messages)
    {
        /// <summary>
        /// The base method returns void, so its caller gets control back at the first await; the
        /// runner is disposed only once RunAsync has ended.
        /// </summary>
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> tests, IMessageSink results, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, tests, DiagnosticMessageSink, results, options);
            await runner.RunAsync();
        }
    }

    private sealed class Runner(ITestAssembly assembly, IEnumerable<IXunitTestCase> tests, IMessageSink messages, IMessageSink results,
        ITestFrameworkExecutionOptions options) : XunitTestAssemblyRunner(assembly, tests, messages, results, options)
    {
        protected override async Task<RunSummary> RunTestCollectionsAsync(IMessageBus bus, CancellationTokenSource stop)
        {
            var all = new RunSummary();
            var atOnce = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
            await Parallel.ForEachAsync(TestCases.GroupBy(RowOf).OrderByDescending(TakesLong), atOnce, async (row, _) =>
            {
                RunSummary one = await RunTestCollectionAsync(bus, row.First().TestMethod.TestClass.TestCollection, row, stop);
                // Rows end on different threads, and Aggregate adds to plain fields.
                lock (all)
                    all.Aggregate(one);
            });
            return all;
        }

        /// <summary>
        /// Cases of a named collection share its Guid and thus one row; another case is its own key
        /// and a row of one.
        /// </summary>
        private static object RowOf(IXunitTestCase test) =>
            test.TestMethod.TestClass.TestCollection is { CollectionDefinition: not null } named ? named.UniqueID : test;

        /// <summary>
        /// True sorts first in the descending order.
        /// </summary>
        private static bool TakesLong(IGrouping<object, IXunitTestCase> row) =>
            row.Key is Guid || row.First().Traits.TryGetValue("Speed", out List<string>? speeds) && speeds.Contains("Slow");
    }
}
