if (args is ["protocol"])
    Console.WriteLine(FormattableString.Invariant($"protocol: {ProtocolMeasure.run():0.00}"));
