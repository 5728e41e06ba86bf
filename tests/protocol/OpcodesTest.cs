using op;
using protocol;

namespace tests.protocol;

public sealed class OpcodesTest
{
    [Fact]
    public void every_opcode_finds_its_message_class_and_back()
    {
        var opcodes = Enum.GetValues<OPCODE>().Except([OPCODE.NONE, OPCODE.END]).ToList();
        Assert.NotEmpty(opcodes);
        foreach (var opcode in opcodes)
        {
            var message = Opcodes.messageClass(opcode);
            Assert.True(message?.IsSubclassOf(typeof(Message)), $"{opcode} has no message class.");
            Assert.Equal(opcode, Opcodes.of(message!));
        }
        Assert.Null(Opcodes.messageClass(OPCODE.NONE));
    }

    [Fact]
    public void numbers_are_those_of_the_server()
    {
        Assert.Equal(157, (int)Opcodes.of(typeof(pb_rune.C_POWERUP))!);
        Assert.Equal(106, (int)Opcodes.of(typeof(pb_user.S_QUERY_DETAIL))!);
        Assert.Equal(3600, (int)OPCODE.END);
        Assert.Null(Opcodes.of(typeof(pb_secret.S_INIT)));
        Assert.Null(Opcodes.of(typeof(pb_common.Rune)));
    }
}
