if (args is ["protocol"])
    Console.WriteLine(FormattableString.Invariant($"protocol: {ProtocolMeasure.run():0.00}"));
if (args is ["tables"])
    Console.WriteLine(FormattableString.Invariant($"tables: {TablesMeasure.run():0.00}"));
if (args is ["events"])
    Console.WriteLine(FormattableString.Invariant($"events: {EventsMeasure.run():0.00}"));
