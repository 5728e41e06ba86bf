/*
 * Emits mergeFields, which appends lists, merges embedded messages and overwrites other values,
 * and MakeReadOnly, which freezes the lists. A builder's first change runs the emitted mergeFields
 * on an empty message, so a field left out here would vanish from the copy.
 */
namespace protocol.generator;

/// <summary>How a message takes over another one's fields, and how its lists are closed when it is built.</summary>
internal static class MergingWriter
{
    public static void write(Code code, MessageCode message)
    {
        code.block($"internal override void mergeFields({message.className} other)", () =>
        {
            foreach (var field in message.fields)
            {
                // Tested before isMessage, because a list of messages is appended as a whole, not
                // merged element by element.
                if (field.repeated)
                    code.line($"{field.list}.merge(ref {field.value}, other.{field.value});");
                else if (field.isMessage)
                    code.line($"if (other.{field.has}) {{ {field.value} = {field.type}.merged({field.value}, other.{field.value}!); {field.has} = true; }}");
                else
                    code.line($"if (other.{field.has}) {{ {field.value} = other.{field.value}; {field.has} = true; }}");
            }
            // Carried along so that a copied message still reports its dropped result.
            if (message.outcome is not null)
                code.line("outcomeWasDropped |= other.outcomeWasDropped;");
        });
        if (message.fields.Any(field => field.repeated))
            code.block("internal override void MakeReadOnly()", () =>
            {
                foreach (var field in message.fields.Where(field => field.repeated))
                    code.line($"{field.value}?.freeze();");
            });
    }
}
